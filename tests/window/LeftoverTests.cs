using System.Runtime.InteropServices;
using Engine;
using Game.Core;
using Game.Framework;
using Game.Start;
using Game.World;
using Raylib_cs;
using Tests.Game;

namespace Tests.Window;

/// <summary>What the graphics card holds for the game.</summary>
[Collection("window")]
public sealed class LeftoverTests
{
    const int TeaHouse = 2001;

    [Fact]
    public void Screens_and_journeys_leave_no_picture_or_model_on_the_graphics_card()
    {
        string saves = Directory.CreateTempSubdirectory("lanterns").FullName;
        UserInfo.Visited = 1001;
        using (var player = new Player(app => { Stages.Define(); app.Begin(Stages.First); }, surroundings: new() { SaveFolder = saves, Random = new(1) }))
        {
            Arrive(player);
            (User.Medal, User.ShareData.TitleId) = (10_000, 9);
            User.UserData.SceneMap[1002] = new();              // it comes from there
            Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(TeaHouse));
            User.UserData.SceneMap.Remove(1002);
            (int, int) before = default;
            for (int round = 0; round < 2; round++)
            {
                foreach (int school in new[] { 1002, 1003, 1001 })
                {
                    User.OnSceneChage(school);
                    Arrive(player);
                    foreach (var (page, open) in EveryScreen.All)
                    {
                        open();
                        player.Frames(2);
                        UIMgr.Instance.CloseUIPage(page);
                    }
                    player.Frames(2);
                }
                if (round == 0) before = Held;
            }
            Assert.Equal(before, Held);
        }
        UserInfo.Visited = null;
        Directory.Delete(saves, true);
    }

    static void Arrive(Player player)
    {
        do player.Frames(1);
        while (App.Scenes.Find(Stages.Loading) != null);
        player.Wait(20);
    }

    static (int Textures, int Buffers) Held => (Count("glIsTexture"), Count("glIsBuffer"));

    /// <summary>Numbers are given out in their order, so a new one tells how far to look.</summary>
    static unsafe int Count(string isHeld)
    {
        uint last = isHeld == "glIsTexture"
            ? Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1)
            : Rlgl.LoadVertexBuffer(null, 4, true);
        var asks = (delegate* unmanaged<uint, byte>)NativeLibrary.GetExport(NativeLibrary.Load("libGL.so.1"), isHeld);
        int held = 0;
        for (uint i = 1; i < last; i++) held += asks(i);
        if (isHeld == "glIsTexture") Rlgl.UnloadTexture(last);
        else Rlgl.UnloadVertexBuffer(last);
        return held;
    }
}
