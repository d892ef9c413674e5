using System.Globalization;

namespace Game.Characters;

/// <summary>
/// A node of a decision: if all conditions hold the first list of orders begins. If not, the other one does; or the node of another
/// number decides.
/// </summary>
sealed record PolicyData(int Uid, AIPolicyInfo[] PolicyList)
{
    public int TruePassOrder { get; set; }
    public int FalsePassOrder { get; set; }
    public int GoPassOrder { get; set; }
}

/// <summary>An order of a list: in which step it is given, and whether the list waits until it is carried out.</summary>
sealed record OrderData(int Priority, OrderType Type, bool OccupyTime, float[] Parms)
{
    /// <summary>A parameter; one that is not there is 0.</summary>
    public float this[int index] => index < Parms.Length ? Parms[index] : 0;
}

/// <summary>Orders by their steps. Step 0 may be empty.</summary>
sealed record OrderList(AIOrderInfo Row, OrderData[][] Steps);

/// <summary>What the tables say about minds, read once for each school, so that nobody has to read texts while deciding.</summary>
sealed class ConfigCacheMgr : SchoolMgr<ConfigCacheMgr>
{
    readonly Dictionary<int, List<PolicyData>> aiPolicyDecDict = [];
    readonly Dictionary<int, OrderList> aiOrderParmsDict = [];

    public ConfigCacheMgr()
    {
        foreach (var row in DB.AIInfoTable.All) ReadDecision(row);
        foreach (var row in DB.AIOrderInfoTable.All) ReadOrders(row);
    }

    /// <summary>The nodes of a state's decision, by its row in AIInfo.</summary>
    public List<PolicyData>? GetPolicyData(int id) => Find(aiPolicyDecDict, id);

    public OrderList? GetOrderData(int id) => Find(aiOrderParmsDict, id);

    static T? Find<T>(Dictionary<int, T> known, int id) where T : class
    {
        if (known.TryGetValue(id, out var found)) return found;
        DebugMgr.Instance.LogError($"查询错误决策树Id: {id}");
        return null;
    }

    void ReadDecision(AIInfo row)
    {
        var nodes = new List<PolicyData>();
        foreach (string text in row.PolicyTree.Split('|', StringSplitOptions.RemoveEmptyEntries))
            Try(row.ID, () => nodes.Add(ReadNode(text.Split('_'))));
        if (nodes.Count > 0) aiPolicyDecDict[row.ID] = nodes;
    }

    const int IfNot = 0, IfSo = 1, GoTo = 2;          // kinds of values

    /// <summary>"number_conditions_kinds_values". A condition that has no row always holds.</summary>
    static PolicyData ReadNode(string[] parts)
    {
        int[] conditions = Numbers(parts[1]), kinds = Numbers(parts[2]), values = Numbers(parts[3]);
        var node = new PolicyData(int.Parse(parts[0]), [.. conditions.Select(DB.AIPolicyInfoTable.FindByID).OfType<AIPolicyInfo>()]);
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == IfNot) node.FalsePassOrder = values[i];
            if (kinds[i] == IfSo) node.TruePassOrder = values[i];
            if (kinds[i] == GoTo) node.GoPassOrder = values[i];
        }
        return node;
    }

    static int[] Numbers(string list) => Array.ConvertAll(list.Split(','), int.Parse);

    /// <summary>"step,waits,parameters..." for each order.</summary>
    void ReadOrders(AIOrderInfo row)
    {
        var orders = new List<OrderData>();
        string[] texts = row.OrderParms.Split('|');
        for (int i = 0; i < row.OrderList.Length; i++)
        {
            int at = i;
            Try(row.ID, () =>
            {
                string[] parts = texts[at].Split(',');
                if (parts.Length < 2) return;
                float[] parameters = Array.ConvertAll(parts[2..], text => float.Parse(text, CultureInfo.InvariantCulture));
                orders.Add(new(int.Parse(parts[0]), row.OrderList[at], parts[1] == "1", parameters));
            });
        }
        if (orders.Count == 0) return;
        var steps = new OrderData[orders.Max(order => order.Priority) + 1][];
        for (int i = 0; i < steps.Length; i++) steps[i] = [.. orders.Where(order => order.Priority == i)];
        aiOrderParmsDict[row.ID] = new(row, steps);
    }

    /// <summary>A slip costs one node or order, not the rest.</summary>
    static void Try(int id, Action read)
    {
        try { read(); }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
        {
            DebugMgr.Instance.Log($"解析配置表错误ID:{id}");
        }
    }
}
