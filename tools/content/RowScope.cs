namespace Game.Content;

/// <summary>What the formulas of one row see: its other values and the functions that hold for it.</summary>
sealed class RowScope(WrittenRow row, Func<string, Formula> read) : IScope
{
    const int DeepestCall = 500;

    readonly Dictionary<string, Exact?> values = []; // null while it is being worked out
    int depth;

    public Exact Value(string name)
    {
        if (values.TryGetValue(name, out var known)) return known ?? throw new FormulaException($"{name} depends on itself");
        if (row.Find(name) is not { Parameters: null } written) throw new FormulaException($"there is no {name} here");
        values[name] = null;
        try
        {
            known = read(written.Text)(this);
            return known.Value;
        }
        finally
        {
            if (known == null) values.Remove(name);
            else values[name] = known;
        }
    }

    public Exact Call(string name, Exact[] arguments)
    {
        if (row.Find(name) is not { Parameters: { } parameters } function) throw new FormulaException($"there is no function {name}");
        if (parameters.Length != arguments.Length) throw new FormulaException($"{name} wants {parameters.Length} values");
        if (++depth > DeepestCall) throw new FormulaException($"{name} goes on for ever");
        var result = read(function.Text)(new CallScope(this, parameters, arguments));
        depth--;
        return result;
    }

    sealed class CallScope(RowScope row, string[] parameters, Exact[] arguments) : IScope
    {
        public Exact Value(string name) => Array.IndexOf(parameters, name) is >= 0 and var at ? arguments[at] : row.Value(name);
        public Exact Call(string name, Exact[] given) => row.Call(name, given);
    }
}
