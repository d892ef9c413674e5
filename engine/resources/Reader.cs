using System.Xml.Linq;
using Engine.Ui;

namespace Engine.Resources;

/// <summary>
/// Turns the elements of a file into parts. A template is used like an element of its own: its {parameters} take the
/// values of the attributes, {text} the words inside, and its content element the elements inside. What is no parameter
/// goes to the template's own element: who uses a template says where it goes and how large it is.
/// </summary>
sealed class Reader(Dictionary<string, XElement> templates, Action<Problem> report)
{
    /// <summary>What a template was given: values for its parameters, and the elements inside with the values that hold there.</summary>
    sealed record Use(Dictionary<string, string> Values, XElement? Element = null, Use? Outer = null)
    {
        public int Depth { get; } = Outer == null ? 0 : Outer.Depth + 1;

        /// <summary>The element in the screen's own file from which all this comes.</summary>
        public XElement? First { get; } = Outer?.First ?? Element;

        public string Put(string text)
        {
            foreach (var (name, value) in Values) text = text.Replace($"{{{name}}}", value);
            return text;
        }
    }

    const int Deepest = 20;                           // templates inside each other: more must be one inside itself

    public Part Read(XElement element) => Read(element, new Use([]), []);

    Part Read(XElement element, Use use, IReadOnlyList<Word> given)
    {
        var words = element.Attributes().Select(a => new Word(a.Name.LocalName, use.Put(a.Value)))
            .Where(own => !given.Any(g => g.Name == own.Name)).Concat(given).ToList();
        string text = use.Put(string.Concat(element.Nodes().OfType<XText>().Select(t => t.Value)));
        text = string.Join(' ', text.Split([' ', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries));

        bool isWithinItself = use.Element?.Name == element.Name;      // a template may wrap the element whose name it has
        if (!isWithinItself && use.Depth < Deepest && templates.TryGetValue(element.Name.LocalName, out var template))
        {
            var values = template.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
            values["name"] = "";
            var rest = new List<Word>();
            foreach (var word in words)
            {
                if (word.Name != "name" && values.ContainsKey(word.Name)) values[word.Name] = word.Value;
                else rest.Add(word);
            }
            values["text"] = text;
            return Read(template.Elements().First(), new(values, element, use), rest);
        }

        var part = new Part { Where = FileLine.Of(use.First ?? element) };
        if (Vocabulary.Knows(element.Name.LocalName, out var kind))
        {
            part.Components.AddRange(kind.Components);
            if (text != "") words.Add(new("text", text));
            // All components come first, for their properties are words too.
            foreach (var word in words) Try(part, () => Bring(part, word));
            foreach (var word in kind.Words.Concat(words)) Try(part, () => Understand(part, word));
        }
        else report(new(part.Where, $"<{element.Name}> is neither an element nor a template"));
        ReadInside(element, use, part);
        return part;
    }

    void Try(Part part, Action step)
    {
        try { step(); }
        catch (FormatException e) { report(new(part.Where, e.Message)); }
    }

    static void Bring(Part part, Word word)
    {
        if (word.Name == "is")
        {
            foreach (string name in word.Value.Split(' '))
            {
                // A game's own text or button takes the place of the engine's.
                var type = Vocabulary.Class(name);
                int same = part.Components.FindIndex(type.IsSubclassOf);
                if (same >= 0) part.Components[same] = type;
                else part.Components.Add(type);
            }
        }
        else if (Vocabulary.Bringer(word.Name) is { } type && !part.Components.Exists(type.IsAssignableFrom))
            part.Components.Insert(Math.Min(1, part.Components.Count), type);         // a picture lies behind the words
    }

    static void Understand(Part part, Word word)
    {
        var (name, value) = word;
        switch (name)
        {
            case "is": break;
            case "id": part.Name = value; break;
            case "tag": part.Tag = value; break;
            case "layer": part.Layer = value; break;
            case "active": part.Active = Vocabulary.IsYes(value); break;
            case "position": part.Position = Vocabulary.Vector(value); break;
            case "angles": part.Angles = Vocabulary.Vector(value); break;
            case "scale": part.Scale = Vocabulary.Vector(value); break;
            case "size" when part.Components.Contains(typeof(Box)):   // one word for two: whoever changes one side keeps the other
                string[] sides = value.Split(' ');
                Set(part, new("w", sides[0]));
                Set(part, new("h", sides[^1]));
                break;
            default: Set(part, word); break;
        }
    }

    /// <summary>The first component that knows the word takes it: as a property, or as the place of a bound field.</summary>
    static void Set(Part part, Word word)
    {
        for (int i = 0; i < part.Components.Count; i++)
        {
            if (Vocabulary.Property(part.Components[i], word.Name) is not { } property) continue;
            part.Settings.RemoveAll(earlier => earlier.Component == i && earlier.Property == property);
            part.Settings.Add(new(i, property, Vocabulary.Value(property.PropertyType, word.Value)));
            return;
        }
        if (!part.Components.Exists(c => Vocabulary.BoundFields(c).Any(f => f.Name == word.Name)))
            throw new FormatException($"nothing here knows '{word.Name}'");
        part.Paths[word.Name] = word.Value;
    }

    void ReadInside(XElement element, Use use, Part part)
    {
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName != "content") part.Parts.Add(Read(child, use, []));
            else if (use.Element != null) ReadInside(use.Element, use.Outer!, part);
        }
    }
}
