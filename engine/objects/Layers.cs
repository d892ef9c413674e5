namespace Engine;

/// <summary>
/// A set of up to 32 layers, each known by its name: a node lies on one, a query looks at several.
/// Names turn into sets by themselves, so <c>node.Layer = "Map"</c> and <c>~(Layers)"BuildRadius"</c> both work.
/// </summary>
public readonly record struct Layers(uint Bits)
{
    static readonly List<string> names = ["Default"];

    public static readonly Layers Default = "Default", All = new(uint.MaxValue);

    public static implicit operator Layers(string name)
    {
        lock (names)                                  // tests run several games at once
        {
            int index = names.IndexOf(name);
            if (index < 0)
            {
                if (names.Count == 32) throw new InvalidOperationException($"There is no room for a 33rd layer '{name}'.");
                index = names.Count;
                names.Add(name);
            }
            return new(1u << index);
        }
    }

    public static Layers operator |(Layers a, Layers b) => new(a.Bits | b.Bits);
    public static Layers operator ~(Layers a) => new(~a.Bits);
    public bool Has(Layers other) => (Bits & other.Bits) != 0;
}
