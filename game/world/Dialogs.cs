using Engine;
using Game.Core;

namespace Game.World;

/// <summary>How the world speaks to the player.</summary>
static class Dialogs
{
    public static Node Open(string screen) => App.Templates.Make("screens/" + screen, App.Interface.Canvases[2]);

    public static void ShowMsg(string key)
    {
        AudioMgr.Instance.Play("error");
        DebugMgr.Instance.LogTips(TableManager.Instance.DB.LanguageTable.GetLangText(key));
    }
}
