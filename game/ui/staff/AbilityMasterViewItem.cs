using Engine.Ui;
using Game.Characters;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A master's card in a list: who it is, what they ask for, and a button for whatever the player can do about them.</summary>
public abstract class AbilityMasterViewItem : Component
{
    [Bind] readonly Node portrait = null!, skillGrid = null!, habit = null!;
    [Bind] readonly DText masterName = null!, wage = null!;
    [Bind] protected readonly DText about = null!;
    [Bind] protected readonly DBtn orderBtn = null!;
    [Bind("orderBtn/label")] protected readonly DText btnText = null!;

    protected RoleLocalData Record { get; private set; } = null!;

    protected static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;
    protected static UIMgr Screens => UIMgr.Instance;

    protected override void OnWake() => orderBtn.Add(Act);

    /// <summary>What the button does.</summary>
    protected abstract void Act();

    protected void Show(RoleLocalData who, BigInteger pay)
    {
        Record = who;
        portrait.Show(who);
        (masterName.Words, about.Words) = (who.Name, DB.MasterInfoTable.FindByID((int)who.TableId)!.Desc);
        wage.Words = pay > 0 ? $"{Texts.Get("Master_Hire_Salary")} {Currency.Coin.InWords(pay)}" : Texts.Get("Master_Hire_NoSalary");
        skillGrid.Active = User.IsOpen(UnlockSystemEnum.FetterState);
        habit.Fill(who.Habits(), (slot, skill) => slot.Get<FetterIcon>()!.Init(skill, ShowSkills));
    }

    /// <summary>Whoever is not here yet asks for what is usual.</summary>
    protected void Show(RoleLocalData who) => Show(who, AbilityMaster.WagesOf(DB.MasterInfoTable.FindByID((int)who.TableId)!));

    void ShowSkills() => Node.GetAbove<AbilityMasterViewController>()!.SetMasterSkill(Record);
}
