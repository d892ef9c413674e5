using System.Xml;
using System.Xml.Linq;

namespace Engine.Resources;

/// <summary>A line of a file under content.</summary>
public readonly record struct Place(string File, int Line)
{
    internal static Place Of(XObject thing, string folder) =>
        new(thing.BaseUri == "" ? "" : Path.GetRelativePath(folder, new Uri(thing.BaseUri).LocalPath), ((IXmlLineInfo)thing).LineNumber);

    public override string ToString() => $"{File}:{Line}";
}

/// <summary>Something in a file that nobody can follow.</summary>
public readonly record struct Problem(Place Where, string What)
{
    public override string ToString() => $"{Where}: {What}";
}
