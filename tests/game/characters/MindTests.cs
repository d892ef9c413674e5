using Game.Characters;
using Game.Core;
using Game.Data;
using Tests.Game.World;

namespace Tests.Game.Characters;

/// <summary>What a mind makes of the tables, with somebody who has nothing else to do.</summary>
public class MindTests : IDisposable
{
    const int Begins = 100, Passed = 101, Failed = 102, Late = 103, Interrupts = 104;
    const string Wait = "11", Effect = "4", Choose = "6", Flag = "5";

    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    [Theory]
    [InlineData(Wait, "1,1,2", 0, Passed, 2)]
    [InlineData($"{Wait},{Effect}", "0,1,1|1,1,158,3,0", 0, Passed, 3)]              // step 0 holds nobody up
    [InlineData($"{Wait},{Effect}", "0,1,3|0,1,158,1,0", 0, Passed, 3)]              // but the list waits for all of it
    [InlineData($"{Wait},{Effect}", "1,1,1|2,1,158,3,0", 0, Passed, 4)]              // the others follow each other
    [InlineData($"{Wait},{Effect}", "1,1,1|1,0,158,9,0", 0, Passed, 1)]              // nobody waits for what has no mark
    [InlineData(Flag, "0,0,3", 0, Passed, 0)]
    [InlineData(Wait, "1,1,9", 2.5f, Late, 2.5f)]
    [InlineData($"{Wait},{Choose}", "1,1,1|2,0,1,4,77", 0, Failed, 1)]               // there is no such building
    public void A_list_of_orders_leads_to_the_next_state(string orders, string parameters, float lifeTime, int state, float seconds)
    {
        Teach((Begins, orders, parameters, lifeTime, 1));
        var student = Somebody();
        student.ChangeAI(Begins);
        if (seconds > 0)
        {
            school.Pass(seconds - 0.2);
            Assert.Equal(Begins, student.AIState);
        }
        school.Pass(0.4);
        Assert.Equal(state, student.AIState);
    }

    [Fact]
    public void Whoever_is_to_be_sent_on_and_is_forgotten_goes_on_when_the_time_is_over()
    {
        Teach((Begins, Wait, "1,1,1", 2.5f, 1));
        DB.AIOrderInfoTable.FindByID(9000 + Begins)!.PassState = -1;
        var student = Somebody();
        student.ChangeAI(Begins);
        school.Pass(2.3);
        Assert.Equal(Begins, student.AIState);
        school.Pass(0.4);
        Assert.Equal(Late, student.AIState);
    }

    [Fact]
    public void Whoever_is_interrupted_begins_again_afterwards()
    {
        Teach((Begins, Wait, "1,1,3", 0, 1), (Interrupts, Wait, "1,1,1", 0, 0));
        var student = Somebody();
        student.ChangeAI(Begins);
        school.Pass(2);
        student.ChangeAI(Interrupts);
        student.ChangeAI(Interrupts);                 // one at a time
        school.Pass(3.8);
        Assert.Equal(Interrupts, student.AIState);    // waits its three seconds once more
        school.Pass(0.4);
        Assert.Equal(Passed, student.AIState);
    }

    [Fact]
    public void Whoever_fails_at_an_interruption_does_what_comes_of_that()
    {
        Teach((Begins, Wait, "1,1,3", 0, 1), (Interrupts, $"{Wait},{Choose}", "1,1,1|2,0,1,4,77", 0, 0));
        var student = Somebody();
        student.ChangeAI(Begins);
        student.ChangeAI(Interrupts);
        school.Pass(1.2);
        Assert.Equal(Failed, student.AIState);
        school.Pass(5);
        Assert.Equal(Failed, student.AIState);        // and what it was doing before is over
    }

    [Fact]
    public void What_a_building_shows_until_its_step_ends_goes_out_then()
    {
        const int guestsCome = 202;
        var tables = DB.ToImmutableBuilder();
        tables.Diff(new AIOrderInfo
        {
            ID = guestsCome, OrderList = [OrderType.createCommonEffect, OrderType.wait], OrderParms = "1,0,158,-1|1,1,3", PassState = -1,
        });
        TableManager.Instance.DB = tables.Build();
        RoleManager.Instance.Init();
        Bodies.Begin();
        var bench = school.Build(BuildingType.Decorator_Couch, 12, 0);
        bool IsShown() => bench.GoCenter.Find(DB.EffectInfoTable.FindByID(158)!.Resource) != null;
        school.Pass(2.8);
        Assert.True(IsShown());
        school.Pass(0.4);
        Assert.False(IsShown());
    }

    [Fact]
    public void Somebody_who_wants_to_know_reads_the_last_hundred_decisions()
    {
        Teach((Begins, Wait, "1,1,3", 0, 1));
        var student = Somebody();
        student.ChangeAI(Begins);
        Assert.Empty(MindLog.Instance.Of(student));
        MindLog.Instance.IsOn = true;
        for (int i = 0; i < 150; i++) student.ChangeAI(i < 149 ? Begins : Passed);
        Assert.Equal(100, MindLog.Instance.Of(student).Count);
        Assert.Contains($"{9000 + Passed}", MindLog.Instance.Of(student).Last());
    }

    [Fact]
    public void A_slip_in_a_table_costs_one_order()
    {
        Teach((Begins, $"{Flag},{Wait}", "0|1,1,2", 0, 1));
        var student = Somebody();
        student.ChangeAI(Begins);
        school.Pass(2.2);
        Assert.Equal(Passed, student.AIState);
    }

    [Theory]
    [InlineData("0_9000_1,0_1,2", 1)]
    [InlineData("0_9001_1,0_1,2", 2)]
    [InlineData("0_9000,9001_1,0_1,2", 2)]            // all have to hold
    [InlineData("0_9001_1,2_1,1|1_9000_1,0_2,3", 2)]
    [InlineData("0_9001_1,2_1,1|1_9001_1,0_2,3", 3)]
    [InlineData("0_123456_1,0_1,2", 1)]               // nobody knows what would be against it
    [InlineData("0_9002_1,0_1,2", 1)]                 // it is about its targets, of which it has none
    [InlineData("0_9003_1,0_1,2", 1)]                 // a flag that nobody has says nothing
    [InlineData("broken|0_9000_1,0_1,2", 1)]
    public void Questions_choose_what_to_do(string tree, int choice)
    {
        var tables = DB.ToImmutableBuilder();
        tables.Diff(new AIPolicyInfo { ID = 9000, PolicyType = PolicyType.Situation, JudgmentTarget = "0", TargetParms = 1,
            JudgmentMethod = JudgmentMethod.Equal, TypeParms = [(int)RoleState.shopping] });
        tables.Diff(new AIPolicyInfo { ID = 9001, PolicyType = PolicyType.Flag, JudgmentTarget = "0", TargetParms = 1,
            JudgmentMethod = JudgmentMethod.Equal, TypeParms = [2] });
        tables.Diff(new AIPolicyInfo { ID = 9002, PolicyType = PolicyType.Situation, JudgmentTarget = "1", TargetParms = 1,
            JudgmentMethod = JudgmentMethod.Equal, TypeParms = [99] });
        tables.Diff(new AIPolicyInfo { ID = 9003, PolicyType = PolicyType.Flag, JudgmentTarget = "2|1", TargetParms = 77,
            JudgmentMethod = JudgmentMethod.Equal, TypeParms = [2] });
        for (int id = 1; id <= 3; id++)
            tables.Diff(new AIOrderInfo { ID = id, OrderList = [(OrderType)5], OrderParms = $"0,0,{id}", PassState = -1 });
        tables.Diff(new AIInfo { ID = 9100, AIGroup = AIGroup.Students, LogicType = LogicType.Replaces, State = Begins, PolicyTree = tree });
        TableManager.Instance.DB = tables.Build();
        var student = Somebody();
        student.State = (int)RoleState.shopping;
        student.ChangeAI(Begins);
        Assert.Equal(choice, student.State);
    }

    static StudentRole Somebody() => new(new() { Id = 1, TableId = 1 }, DB.StudentInfoTable.FindByID(1)!);

    /// <summary>States of students, each with one list of orders; and three in which nothing more happens.</summary>
    static void Teach(params (int State, string Orders, string Parameters, float LifeTime, int Logic)[] states)
    {
        var tables = DB.ToImmutableBuilder();
        foreach (var (state, orders, parameters, lifeTime, logic) in states.Concat(
            new[] { Passed, Failed, Late }.Select(end => (end, Wait, "1,1,1000", 0f, 1))))
        {
            tables.Diff(new AIInfo { ID = 9000 + state, AIGroup = AIGroup.Students, LogicType = (LogicType)logic, State = state, PolicyTree = $"0_1_1_{9000 + state}" });
            tables.Diff(new AIOrderInfo
            {
                ID = 9000 + state, OrderList = [.. orders.Split(',').Select(order => (OrderType)int.Parse(order))], OrderParms = parameters,
                OrderLifeTime = lifeTime, PassState = Passed, ExceptionState = Failed, TimeoutState = Late,
            });
        }
        TableManager.Instance.DB = tables.Build();
    }
}
