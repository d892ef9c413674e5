using System.Xml;
using System.Xml.Linq;
using Engine.Render;
using Engine.Ui;

namespace Engine.Resources;

/// <summary>
/// Everything that is laid out in a file: screens, rows of lists, frames of buildings. A file is a tree of nodes; looks
/// that many share are templates in content/screens/theme.xml.
/// </summary>
public sealed class Templates
{
    readonly string folder = App.Surroundings.ContentFolder;
    readonly Dictionary<string, Part> parts = [];
    readonly Dictionary<string, XElement> shared = [];
    List<Problem>? collected;                         // while everything is being checked

    /// <summary>
    /// Makes the nodes of a file such as "screens/upgrade". A file that is missing or broken is named in the log, and
    /// gives what could be understood of it, or an empty node.
    /// </summary>
    public Node Make(string path, Node? parent = null) => Read(path).Make(parent);

    internal Theme ReadTheme(Canvas canvas)
    {
        var xml = Load("screens/theme");
        foreach (var template in xml.Elements("template")) shared[template.Attribute("name")!.Value] = template;
        return new(xml, Path.Combine(folder, "fonts"), canvas);
    }

    /// <summary>Opens every file below a folder and tells all that is wrong: unknown words, fields without a node, missing sprites.</summary>
    public IReadOnlyList<Problem> Check(string below = "screens")
    {
        var problems = collected = [];
        parts.Clear();
        var shelf = new Node("check") { Active = false };             // nothing that lies here wakes
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, below), "*.xml", SearchOption.AllDirectories).Order())
        {
            string path = Path.ChangeExtension(Path.GetRelativePath(folder, file), null);
            if (path != "screens/theme") Make(path, shelf).ForAll(CheckNode);
        }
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
        parts.Clear();
        shared.Clear();
        App.Interface.Dress();
        foreach (var root in App.Scenes.Roots.ToArray()) root.ForAll(node => 
        {
            if (node.Source?.Path is { } path) Renewal.Renew(node, Read(path));
        });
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
        try
        {
            var xml = Load(path);
            var templates = new Dictionary<string, XElement>(shared);
            foreach (var template in xml.Elements("template")) templates[template.Attribute("name")!.Value] = template;
            part = new Reader(folder, templates, Report).Read(xml.Elements().Last());
        }
        catch (Exception e) when (e is XmlException or IOException or InvalidOperationException or NullReferenceException)
        {
            Report(new(new(path, (e as XmlException)?.LineNumber ?? 0), e.Message));
            part = new() { Where = new(path, 0) };
        }
        part.Path = path;
        if (part.Name == "") part.Name = Path.GetFileName(path);
        return parts[path] = part;
    }

    XElement Load(string path) =>
        XDocument.Load(Path.Combine(folder, path + ".xml"), LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!;
}
