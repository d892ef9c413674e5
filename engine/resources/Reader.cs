using System.Numerics;
using System.Xml.Linq;

namespace Engine.Resources;

/// <summary>
/// Turns the elements of a file into parts. A template is used like an element of its own: its {parameters} take the
/// values of the attributes, {text} the words inside, and its content element the elements inside. What is no parameter
/// goes to the template's own element: who uses a template says where it goes and how large it is.
/// </summary>
sealed class Reader(string folder, Dictionary<string, XElement> templates, Action<Problem> report)
{
    /// <summary>What a template was given: values for its parameters, and the elements inside with the values that hold there.</summary>
    sealed record Use(Dictionary<string, string> Values, XElement? Element = null, Use? Outer = null)
    {
        public string Put(string text)
        {
            foreach (var (name, value) in Values) text = text.Replace($"{{{name}}}", value);
            return text;
        }
    }

    readonly record struct Word(string Name, string Value);

    public Part Read(XElement element) => Read(element, new Use([]), []);

    Part Read(XElement element, Use use, IReadOnlyList<Word> given)
    {
        var words = element.Attributes().Select(a => new Word(a.Name.LocalName, use.Put(a.Value)))
            .Where(own => !given.Any(g => g.Name == own.Name)).Concat(given).ToList();
        string text = use.Put(string.Concat(element.Nodes().OfType<XText>().Select(t => t.Value)));
        text = string.Join(' ', text.Split([' ', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries));

        if (templates.TryGetValue(element.Name.LocalName, out var template))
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

        var part = new Part { Where = Place.Of(element, folder) };
        if (!Vocabulary.Knows(element.Name.LocalName, out var kind)) Complain($"<{element.Name}> is neither an element nor a template");
        else
        {
            part.Components.AddRange(kind.Components);
            foreach (var (word, value) in kind.Settings) Set(word, value);
        }
        // The classes come first: their properties are words too.
        foreach (var word in words)
            if (word.Name == "is") Try(() => { foreach (string name in word.Value.Split(' ')) Bring(Vocabulary.Class(name)); });
        foreach (var word in words)
            if (word.Name != "is") Try(() => Understand(word));
        if (text != "") Try(() => Set("text", text));
        ReadInside(element, use, part);
        return part;

        void Complain(string what) => report(new(part.Where, what));

        void Try(Action step)
        {
            try { step(); }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or OverflowException) { Complain(e.Message); }
        }

        void Understand(Word word)
        {
            switch (word.Name)
            {
                case "id": part.Name = word.Value; break;
                case "tag": part.Tag = word.Value; break;
                case "layer": part.Layer = word.Value; break;
                case "active": part.Active = Vocabulary.IsYes(word.Value); break;
                case "position": part.Position = (Vector3)Vocabulary.Value(typeof(Vector3), word.Value); break;
                case "angles": part.Angles = (Vector3)Vocabulary.Value(typeof(Vector3), word.Value); break;
                case "scale": part.Scale = (Vector3)Vocabulary.Value(typeof(Vector3), word.Value); break;
                default: Set(word.Name, word.Value); break;
            }
        }

        void Set(string word, string value)
        {
            for (int round = 0; round < 2; round++)
            {
                for (int i = 0; i < part.Components.Count; i++)
                {
                    if (Vocabulary.Property(part.Components[i], word) is not { } property) continue;
                    part.Settings.Add(new(i, property, Vocabulary.Value(property.PropertyType, value)));
                    return;
                }
                if (part.Components.Exists(c => Vocabulary.BoundFields(c).Any(f => f.Name == word)))
                {
                    part.Paths[word] = value;
                    return;
                }
                if (Vocabulary.Bringer(word) is not { } type) break;
                Bring(type);
            }
            throw new FormatException($"<{element.Name}> knows no '{word}'");
        }

        // A game's own text or button takes the place of the engine's.
        void Bring(Type type)
        {
            int same = part.Components.FindIndex(c => type.IsSubclassOf(c));
            if (same >= 0) part.Components[same] = type;
            else if (!part.Components.Exists(type.IsAssignableFrom)) part.Components.Add(type);
        }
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
