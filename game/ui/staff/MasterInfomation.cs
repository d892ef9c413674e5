using Engine.Ui;
using Game.Characters;
using Game.Framework;
using Game.Traits;
using Game.World;

namespace Game.UI;

/// <summary>Somebody in the yard, with the camera at their side: who it is, above a low sheet that tells about them.</summary>
public sealed class MasterInfomation : ViewBase<RoleLocalData>, IFrame
{
    [Bind("title")] readonly DText roleName = null!;
    [Bind] readonly DText place = null!;
    [Bind] readonly Node face = null!, hp = null!, talent = null!, attriItem = null!, skillItem = null!;
    [Bind] readonly Bar hpSlider = null!;
    [Bind("panel")] readonly Box sheet = null!;

    CameraController camera = null!;
    Role? role;

    protected override void OnEnable()
    {
        MainUIController.instance?.ShowMainBtn(false, this);
        EachSecond(ShowState);
    }

    protected override void OnDisable() => MainUIController.instance?.ShowMainBtn(true, this);

    public override void Init(RoleLocalData who)
    {
        role = RoleManager.Instance.GetRole(who.Id);
        var master = role as AbilityMaster;
        roleName.Words = who.Name;
        if (master != null) face.Show(who);
        else face.Show(DB.StudentInfoTable.FindByID((int)who.TableId)!);
        face.Find("rarity")!.Active = master != null;
        hp.Active = master != null;
        talent.Parent!.Active = master == null;
        attriItem.Parent!.Active = master != null;
        attriItem.Fill([.. who.AllTalents()], (line, one) => line.Write(DB.AttributeInfoTable.FindByID(one.Attribute), $"{one.Value}"));
        skillItem.Fill(User.IsOpen(UnlockSystemEnum.FetterState) ? who.Habits() : [], (slot, skill) => slot.Get<FetterIcon>()!.Init(skill));
        ShowState();
        App.Interface.Layout();
        var clearing = Node.Get<Clearing>()!;
        clearing.Free = clearing.Free with { Bottom = sheet.Size.Y };
        camera = CameraController.Instance;
        camera.ComeAlong();
    }

    public void Frame()
    {
        if (!IsOpen) return;
        if (role == null || RoleManager.Instance.GetRole(role.GetUid()) != role) CloseView();          // gone home
        else camera.GoOnTo(role.Position);
    }

    /// <summary>What changes while one looks.</summary>
    void ShowState()
    {
        if (role is AbilityMaster master)
        {
            (hpSlider.Maximum, hpSlider.Value) = (master.MaxHP, master.HP);
            place.Words = master.StateInWords();
        }
        else if (role != null)
        {
            talent.ShowTalents(role.RoleInfo);
            place.Words = (role.GetRelationBuilding().FirstOrDefault() as BuildingItem)?.BuildingName ?? "";
        }
    }

    public override void CloseView()
    {
        base.CloseView();
        camera.CameraReturn();
    }
}
