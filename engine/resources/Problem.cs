using System.Xml;
using System.Xml.Linq;

namespace Engine.Resources;

/// <summary>A line of a file under content.</summary>
public readonly record struct FileLine(string File, int Line)
{
    internal static FileLine Of(XObject thing) => new(thing.BaseUri, ((IXmlLineInfo)thing).LineNumber);

    public override string ToString() => $"{File}:{Line}";
}

/// <summary>Something in a file that nobody can follow.</summary>
public readonly record struct Problem(FileLine Where, string What)
{
    public override string ToString() => $"{Where}: {What}";
}
