using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>How loud it is, how fine and how large the picture is, and the way out.</summary>
public sealed class SettingsView : ViewBase
{
    [Bind] readonly Slider music = null!, effects = null!, detail = null!;
    [Bind] readonly DBtn muteBtn = null!, fullBtn = null!, quitBtn = null!;
    [Bind] readonly DText saved = null!;

    static Settings Settings => Settings.Instance;

    protected override void OnWake()
    {
        music.Moved += steps => Settings.Music = (int)steps;
        effects.Moved += steps =>
        {
            Settings.Effects = (int)steps;
            AudioMgr.Instance.Play("money");          // lets one hear how loud that is
        };
        detail.Moved += steps => Settings.Detail = (int)steps;
        muteBtn.Add(() => Settings.IsMuted = !Settings.IsMuted);
        fullBtn.Add(() => Settings.IsFullScreen = !Settings.IsFullScreen);
        foreach (var button in new[] { muteBtn, fullBtn }) button.Add(Show);
        quitBtn.Add(() => App.Screen.IsLeft = true);
    }

    public override void Init() => Show();

    void Show()
    {
        Write(music, Settings.Music);
        Write(effects, Settings.Effects);
        Write(detail, Settings.Detail);
        Mark(muteBtn, Settings.IsMuted);
        Mark(fullBtn, Settings.IsFullScreen);
        saved.Words = Texts.Get(User.IsRehearsal ? "Settings_Opening" : "Settings_Saved");

        static void Write(Slider slider, int steps) => slider.Node.GetBelow<Bar>()!.Value = steps;
        static void Mark(DBtn button, bool isOn) => button.Node.FindDeep("on")!.Active = isOn;
    }
}
