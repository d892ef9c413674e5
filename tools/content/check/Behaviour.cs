using System.Globalization;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    static readonly OrderType[] TakeTime =
    [
        OrderType.move, OrderType.lineUp, OrderType.wait, OrderType.work, OrderType.rest, OrderType.shopping, OrderType.createSpecialEffect,
    ];
    static readonly OrderType[] NeedLifeTime =
        [OrderType.move, OrderType.lineUp, OrderType.work, OrderType.rest, OrderType.shopping, OrderType.showDialog];

    sealed record Step(OrderType Order, int Number, bool Waits, float[] Parameters)
    {
        /// <summary>A parameter; one that is not there is 0.</summary>
        public float this[int at] => at < Parameters.Length ? Parameters[at] : 0;
    }

    void NeedState(IRow row, string field, AIGroup group, int state) =>
        Need(data.AIInfoTable.GetAIGroup(group).ContainsKey(state), row, $"{field}: AI group {group} has no state {state}");

    void Behaviour()
    {
        NeedRows<AIOrderInfo>("passers-by follow it", 51);
        Conditions();
        var lists = data.AIOrderInfoTable.All.ToDictionary(list => list.ID, Steps);
        foreach (var group in Enum.GetValues<AIGroup>())
        {
            var states = data.AIInfoTable.GetAIGroup(group);
            var named = group switch { AIGroup.Students => typeof(StudentMind), AIGroup.Masters => typeof(MasterMind), _ => typeof(BuildingMind) };
            foreach (var (name, number) in named.GetFields().Select(state => (state.Name, (int)state.GetRawConstantValue()!)))
                NeedIn<AIInfo>(states.ContainsKey(number), $"group {group} has no state {number}, {name}");
            var next = new Dictionary<int, int[]>();
            foreach (var state in states.Values)
            {
                var chosen = Choices(state).Select(data.AIOrderInfoTable.FindByID).OfType<AIOrderInfo>().Distinct().ToArray();
                foreach (var list in chosen)
                    foreach (int after in (int[])[list.PassState, list.ExceptionState, list.TimeoutState])
                        if (after >= 0) NeedState(list, $"the state after it, in {state.ID}", group, after);
                bool last = group == AIGroup.Buildings && state.State == settings.RemoveBuildingAI; // the building is gone right after
                Need(last || chosen.All(list => IsLeft(list, lists[list.ID])), state, "it can never be left");
                var steps = chosen.SelectMany(list => lists[list.ID]).ToArray();
                Need(group != AIGroup.Buildings || !steps.Any(step => step.Order == OrderType.createCommonEffect && step[1] < 0), state,
                    "at a building an effect has its seconds");
                Need(steps.All(step => step.Order != OrderType.selectTarget || step[0] == (int)group), state,
                    $"it chooses like another group: {group} begin with {(int)group}");
                next[state.State] = [.. chosen.SelectMany(list => AtOnce(list, lists[list.ID]))];
            }
            foreach (var state in states.Values)
                Need(!Reaches(state.State, state.State, next, []), state,
                    "it comes back to itself without anything that takes time, for ever");
        }
        Seats();
    }

    /// <summary>A condition that cannot be read holds for everybody, and nobody would see why the school stands still.</summary>
    void Conditions()
    {
        foreach (var row in data.AIPolicyInfoTable.All)
        {
            Need(row.JudgmentTarget is "0" or "0|1" or "0|2" or "0|3" or "1" or "2" || row.PolicyType == PolicyType.None, row,
                "JudgmentTarget: 0 oneself, 0|1 its buildings, 0|2 its students, 0|3 its masters, 1 the targets");
            int most = row.PolicyType switch { PolicyType.Situation => 11, PolicyType.Flag => 5, PolicyType.Field => 2, _ => int.MaxValue };
            Need(row.PolicyType == PolicyType.None || row.TargetParms >= 1 && row.TargetParms <= most, row,
                $"TargetParms: a {row.PolicyType} is a number from 1 to {most}");
            int values = row.JudgmentMethod switch { JudgmentMethod.None => 0, JudgmentMethod.OneOf => 2, _ => 1 };
            Need(row.TypeParms.Length >= values, row, $"TypeParms: {row.JudgmentMethod} compares with {values} or more");
        }
    }

    /// <summary>The order lists that a state may choose.</summary>
    List<int> Choices(AIInfo state)
    {
        var choices = new List<int>();
        var nodes = state.PolicyTree.Split('|').Select(node => node.Split('_').Select(Numbers).ToArray()).ToArray();
        if (nodes.Any(node => node.Length != 4 || node.Contains(null) || node[0]!.Length != 1 || node[2]!.Length != node[3]!.Length))
        {
            Wrong(state, "PolicyTree: each node is number_conditions_kinds_values, with a value for each kind");
            return choices;
        }
        var numbers = nodes.Select(node => node[0]![0]).ToList();
        Need(numbers.Contains(0), state, "PolicyTree: decisions begin at node 0");
        Need(numbers.Distinct().Count() == numbers.Count, state, "PolicyTree: two nodes have the same number");
        for (int i = 0; i < nodes.Length; i++)
        {
            var (conditions, kinds, values) = (nodes[i][1]!, nodes[i][2]!, nodes[i][3]!);
            foreach (int condition in conditions) NeedRow<AIPolicyInfo>(state, "PolicyTree", condition);
            foreach (var (kind, value) in kinds.Zip(values))
            {
                if (kind == 2)
                    Need(numbers.IndexOf(value) > i, state,
                        $"PolicyTree: node {numbers[i]} goes on at {value}, which does not stand behind it");
                else if (value != 0) NeedRow<AIOrderInfo>(state, "PolicyTree", value);
                if (kind != 2) choices.Add(value);
            }
            Need(kinds.Contains(1), state, $"PolicyTree: node {numbers[i]} does not say what happens when its conditions hold");
            Need(kinds.Contains(0) || kinds.Contains(2) || conditions is [1], state,
                $"PolicyTree: node {numbers[i]} does not say what happens when its conditions fail");
            Need(conditions is not [1] || kinds is [1], state, $"PolicyTree: node {numbers[i]} always holds, and nothing behind it is ever reached");
        }
        bool mayRest = state.LogicType == LogicType.Interrupts || state is { AIGroup: AIGroup.Buildings, State: BuildingMind.Begins };
        Need(mayRest || !choices.Contains(0), state, "PolicyTree: it may choose no orders, and would do nothing for ever");
        return choices;
    }

    static int[]? Numbers(string list)
    {
        var numbers = list.Split(',').Select(part => int.TryParse(part, out int number) ? number : (int?)null).ToArray();
        return numbers.Contains(null) ? null : [.. numbers.Select(number => number!.Value)];
    }

    Step[] Steps(AIOrderInfo list)
    {
        string[][] entries = [.. list.OrderParms.Split('|').Select(entry => entry.Split(','))];
        bool sound = entries.All(entry => entry is [var number, "0" or "1", ..] && int.TryParse(number, out _) &&
            entry.All(part => float.TryParse(part, CultureInfo.InvariantCulture, out _)));
        if (!sound || entries.Length != list.OrderList.Length)
        {
            Wrong(list, "OrderParms: one \"step,waits,parameters...\" for each order in OrderList, all of them numbers");
            return [];
        }
        Step[] steps = [.. entries.Zip(list.OrderList, (entry, order) => new Step(order, int.Parse(entry[0]), entry[1] == "1",
            Array.ConvertAll(entry[2..], part => float.Parse(part, CultureInfo.InvariantCulture))))];
        int[] numbers = [.. steps.Select(step => step.Number).Distinct().Order()];
        Need(numbers[0] is 0 or 1 && numbers[^1] - numbers[0] == numbers.Length - 1, list,
            "OrderParms: steps go 0, 1, 2 or 1, 2, 3 without a gap");
        foreach (var step in steps)
        {
            if (step.Order is OrderType.selectTarget or OrderType.changeTargetAI)
                Need(!step.Waits, list, $"OrderParms: {step.Order} may replace the list, so nothing can wait for it");
            bool takesTime = TakeTime.Contains(step.Order);
            Need(step.Waits || !takesTime, list, $"OrderParms: the list must wait for {step.Order}");
            Need(!step.Waits || takesTime || step.Order == OrderType.createCommonEffect || step.Order == OrderType.action && step[1] > 0, list,
                $"OrderParms: {step.Order} is done at once, and a list that waits for it never goes on");
            Parameters(list, step);
        }
        if (steps.Any(step => step.Order == OrderType.removeUnit))
            Need(steps[^1].Order == OrderType.removeUnit && list.PassState < 0, list,
                "nothing comes after RemoveUnit, so it is last and PassState is -1");
        if (steps.Any(step => NeedLifeTime.Contains(step.Order)))
            Need(list.OrderLifeTime > 0, list, "OrderLifeTime: walks, rests, lessons and talk need a limit");
        Need(list.OrderLifeTime == 0 || list.TimeoutState >= 0, list, "TimeoutState: whoever is late would do nothing for ever");
        Need(list.ExceptionState >= 0 || !steps.Any(MayFail), list,
            "ExceptionState: whoever fails would do nothing for ever");
        return steps;
    }

    void Parameters(AIOrderInfo list, Step step)
    {
        int Number(int at) => (int)step[at];
        switch (step.Order)
        {
            case OrderType.move:
                Need(step[0] is >= 1 and <= 6 && step[1] > 0, list, "OrderParms: a walk goes to one of six places, at a pace above 0");
                break;
            case OrderType.selectTarget:
                int most = (AIGroup)Number(0) switch { AIGroup.Students => 5, AIGroup.Buildings => 6, _ => 1 };
                Need(step[1] >= 1 && step[1] <= most, list, $"OrderParms: group {Number(0)} chooses in {most} ways, and {step[1]} is none");
                Need(step.Parameters is not [1, 4, ..] || data.BuildingsInfoTable.All.Any(row => (int)row.FunctionType == Number(2)), list,
                    $"OrderParms: there is no building of FunctionType {Number(2)}");
                break;
            case OrderType.action:
                Need(data.ActGroupInfoTable.FindByGroupID(Number(0)).Count > 0, list, $"there is no ActGroupInfo group {Number(0)}");
                break;
            case OrderType.createCommonEffect:
                NeedRow<EffectInfo>(list, "OrderParms", Number(0));
                Need(step[1] != 0, list, "OrderParms: an effect has its seconds, or -1 to stay until the step ends");
                break;
            case OrderType.lineUp or OrderType.showDialog when Number(0) != 0:
                Need(data.DialogInfoTable.FindByGroupID(Number(0)).Count > 0, list, $"there is no DialogInfo group {Number(0)}");
                break;
            case OrderType.changeTargetAI:
                AIGroup[] groups = Number(0) switch
                {
                    1 => [AIGroup.Buildings], 2 => [AIGroup.Students], 3 => [AIGroup.Masters], _ => Enum.GetValues<AIGroup>(),
                };
                Need(groups.Any(group => data.AIInfoTable.GetAIGroup(group).ContainsKey(Number(1))), list,
                    $"OrderParms: it sends its targets to state {Number(1)}, which they lack");
                break;
        }
    }

    /// <summary>Who looks at those that a building has already finds them, or nobody, which is as good.</summary>
    static bool MayFail(Step step) => step.Order is OrderType.move or OrderType.lineUp or OrderType.shopping ||
        step is { Order: OrderType.selectTarget, Parameters: not [2, >= 4, ..] };

    /// <summary>A list leads on, ends its owner, or has it wait in a seat for somebody else.</summary>
    static bool IsLeft(AIOrderInfo list, Step[] steps) =>
        list.PassState >= 0
        || list.OrderLifeTime > 0 && list.TimeoutState >= 0
        || steps.Any(step => step.Order is OrderType.removeUnit || step is { Order: OrderType.setSelfState, Parameters: [8 or 10] });

    /// <summary>The states that a list may lead to in the very moment in which it begins.</summary>
    static IEnumerable<int> AtOnce(AIOrderInfo list, Step[] steps)
    {
        var first = steps.OrderBy(step => step.Number).TakeWhile(step => !TakeTime.Contains(step.Order)).ToArray();
        if (first.Length == steps.Length && list.PassState >= 0) yield return list.PassState;
        if (first.Any(step => step.Order == OrderType.selectTarget) && list.ExceptionState >= 0) yield return list.ExceptionState;
    }

    static bool Reaches(int from, int goal, Dictionary<int, int[]> next, HashSet<int> seen) =>
        next.GetValueOrDefault(from, []).Any(state => state == goal || seen.Add(state) && Reaches(state, goal, next, seen));

    void Seats()
    {
        NeedUnique(data.ConfigRoleInitInfoTable.All, "BuildingID, SceneID", seat => (seat.BuildingID, seat.SceneID));
        foreach (var seat in data.ConfigRoleInitInfoTable.All)
        {
            if (seat.LineUpPointAI != 0) NeedState(seat, "LineUpPointAI", AIGroup.Students, seat.LineUpPointAI);
            if (seat.StudentPointAI != 0) NeedState(seat, "StudentPointAI", AIGroup.Students, seat.StudentPointAI);
            if (seat.AbilityPointAI != 0) NeedState(seat, "AbilityPointAI", AIGroup.Masters, seat.AbilityPointAI);
        }
        foreach (var building in data.BuildingsInfoTable.All)
            foreach (var school in data.SceneInfoTable.All)
                Need(!(Teaches(building) || building.FunctionType == FunctionType.Reception || building.BuildingType == BuildingType.Lounge)
                    || data.ConfigRoleInitInfoTable.FindByBuildingIDAndSceneID(building.ID, school.ID).Count > 0, building,
                    $"school {school.ID} has no ConfigRoleInitInfo row for it");
    }
}
