using System.Xml;
using System.Xml.Linq;
using Engine.Render;
using Engine.Ui;

namespace Engine.Resources;

/// <summary>
/// Everything that is laid out in a file: screens, rows of lists, frames of buildings. A file is a tree of nodes; pieces
/// that many share are templates in content/screens/pieces.
/// </summary>
public sealed class Templates
{
    const string Pieces = "screens/pieces";

    readonly string folder = App.Surroundings.ContentFolder;
    readonly Dictionary<string, Part> parts = [];
    readonly Dictionary<string, XElement> shared = [];
    IReadOnlyList<Problem> ofTheme = [];
    List<Problem>? collected;                         // while everything is being checked

    /// <summary>Knows the texts in the player's language: files write #Key where such a text belongs.</summary>
    public Func<string, string?>? Texts { get; set; }

    internal string Text(string key) => Texts == null ? key : Texts(key) ?? throw new FormatException($"there is no text '{key}'");

    /// <summary>
    /// Makes the nodes of a file such as "screens/upgrade". A file that is missing or broken is named in the log, and
    /// gives what could be understood of it, or an empty node.
    /// </summary>
    public Node Make(string path, Node? parent = null) => Read(path).Make(parent);

    internal Theme ReadTheme(Canvas canvas)
    {
        var before = collected;
        ofTheme = collected = [];
        var xml = Load("screens/theme") ?? new XElement("theme");
        shared.Clear();
        foreach (string piece in FilesBelow(Pieces))
            if (Load(piece) is { } pieces) Learn(pieces, shared);
        var theme = new Theme(xml, Path.Combine(folder, "fonts"), canvas, Try);
        collected = before;
        foreach (var problem in ofTheme) Report(problem);
        return theme;
    }

    /// <summary>Opens every file and tells all that is wrong: unknown words, unbound fields, missing sprites.</summary>
    public IReadOnlyList<Problem> Check()
    {
        _ = App.Interface;                            // the theme is read with it
        var problems = collected = [.. ofTheme];
        parts.Clear();
        var shelf = new Node("check") { Active = false };             // nothing that lies here wakes
        foreach (string path in FilesBelow("screens").Except([.. FilesBelow(Pieces), "screens/theme"])) Make(path, shelf).ForAll(CheckNode);
        shelf.Remove();
        parts.Clear();
        collected = null;
        return problems;

        void CheckNode(Node node)
        {
            foreach (var component in node.Components)
                if (component is IChecked strict) strict.Check(what => Report(new(node.Source!.Where, what)));
        }
    }

    /// <summary>The files have been edited: everything that is on stage follows them.</summary>
    public void Renew()
    {
        collected = [];                               // whoever wants to know calls Check
        parts.Clear();
        App.Interface.Dress();
        foreach (var root in App.Scenes.Roots.ToArray())
            root.ForAll(node =>
            {
                if (node.Source?.Path is { } path) Renewal.Renew(node, Read(path));
            });
        collected = null;
    }

    internal void Report(Problem problem)
    {
        if (collected == null) App.Log.WarnOnce(problem.ToString());
        else if (!collected.Contains(problem)) collected.Add(problem);
    }

    Part Read(string path)
    {
        if (parts.TryGetValue(path, out var part)) return part;
        _ = App.Interface;                            // the theme's templates come with it
        var templates = new Dictionary<string, XElement>(shared);
        var xml = Load(path);
        if (xml != null) Learn(xml, templates);
        part = xml?.Elements().LastOrDefault(e => e.Name != "template") is { } screen
            ? new Reader(templates, Report).Read(screen) : new() { Where = new(path + ".xml", 0) };
        part.Path = path;
        if (part.Name == "") part.Name = Path.GetFileName(path);
        return parts[path] = part;
    }

    void Learn(XElement xml, Dictionary<string, XElement> templates)
    {
        foreach (var template in xml.Elements("template"))
            Try(template, t => templates[Theme.Read(t, "name")] = t.HasElements ? t : throw new FormatException("the template is empty"));
    }

    /// <summary>By the names under which they are made.</summary>
    IEnumerable<string> FilesBelow(string below) =>
        !Directory.Exists(Path.Combine(folder, below)) ? []
            : Directory.EnumerateFiles(Path.Combine(folder, below), "*.xml", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')).Order();

    /// <summary>The whole of a file; nothing if it cannot be read.</summary>
    XElement? Load(string path)
    {
        path += ".xml";
        try
        {
            using var file = File.OpenRead(Path.Combine(folder, path));          // by its path it would be an address, where %20 is a blank
            using var xml = XmlReader.Create(file, new() { IgnoreWhitespace = true }, path);
            return XDocument.Load(xml, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root;
        }
        catch (Exception e) when (e is XmlException or IOException)
        {
            Report(new(new(path, (e as XmlException)?.LineNumber ?? 0), e is XmlException ? e.Message : "there is no such file"));
            return null;
        }
    }

    void Try(XElement element, Action<XElement> step)
    {
        try { step(element); }
        catch (Exception e) when (e is FormatException or IOException) { Report(new(FileLine.Of(element), e.Message)); }
    }
}
