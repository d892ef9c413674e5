using Engine.Ui;

namespace Engine.Resources;

/// <summary>
/// Brings living nodes in line with a file that was edited. Only what the edit changed is written, so that what code has
/// set since stays as it is.
/// </summary>
static class Renewal
{
    public static void Renew(Node node, Part now)
    {
        if (!node.Source!.Components.SequenceEqual(now.Components))
        {
            now.Make(node.Parent, node.Active).Index = node.Index;
            node.Remove();
            return;
        }
        Follow(node, now);
        Binding.Fill(node);
        Interface.Outdate(node);                      // the theme may have other measures
    }

    static void Follow(Node node, Part now)
    {
        var old = node.Source!;
        node.Source = now;
        if (old.Tag != now.Tag) node.Tag = now.Tag;
        if (old.Active != now.Active) node.Active = now.Active;
        if (old.Position != now.Position) node.Position = now.Position;
        if (old.Angles != now.Angles) node.Angles = now.Angles;
        if (old.Scale != now.Scale) node.Scale = now.Scale;
        foreach (var gone in old.Settings)
            if (!now.Settings.Exists(s => s.Component == gone.Component && s.Property == gone.Property))
                (gone with { Value = gone.Property.GetValue(Activator.CreateInstance(now.Components[gone.Component])) }).Apply(node);
        foreach (var setting in now.Settings)
            if (!old.Settings.Contains(setting)) setting.Apply(node);

        var unused = old.Parts.ToList();
        int place = 0;
        foreach (var part in now.Parts)
        {
            var before = unused.Find(o => o.Name == part.Name && o.Components.SequenceEqual(part.Components));
            if (before == null) part.Make(node).Index = place++;
            else
            {
                unused.Remove(before);
                foreach (var child in node.Children.Where(c => c.Source == before).ToArray())         // a row may have been copied
                {
                    Follow(child, part);
                    child.Index = place++;
                }
            }
        }
        foreach (var child in node.Children.Where(c => unused.Contains(c.Source!)).ToArray()) child.Remove();
    }
}
