using System.Text.RegularExpressions;
using Values = System.Collections.Generic.Dictionary<string, Game.Content.Written>;

namespace Game.Content;

/// <summary>A value as the designer wrote it. A function of the designer's own has parameters.</summary>
public sealed record Written(string Text, int Line, string[]? Parameters = null);

/// <summary>A row as written. What it does not say itself holds for several rows or for the whole file.</summary>
public sealed record WrittenRow(int Line, Values Own, Values Common, Values Everywhere)
{
    public Written? Find(string name) =>
        Own.GetValueOrDefault(name) ?? Common.GetValueOrDefault(name) ?? Everywhere.GetValueOrDefault(name);

    /// <summary>Every value that holds for the row.</summary>
    public IEnumerable<KeyValuePair<string, Written>> Values => Own.Concat(Common).Concat(Everywhere).DistinctBy(value => value.Key);
}

/// <summary>Reads the layout of a table's text file: rows, grids and common values (content/tables/README.md).</summary>
public sealed partial class TableText
{
    readonly Values everywhere = [];
    Values common = [];
    Values open; // takes the values that come now
    string[]? columns;
    bool columnsFollow;

    public List<WrittenRow> Rows { get; } = [];

    public TableText(string[] lines, Action<int, string> wrong)
    {
        open = everywhere;
        foreach (var (line, text) in Join(lines, wrong))
        {
            try
            {
                Read(line, text);
            }
            catch (FormulaException error)
            {
                wrong(line, error.Message);
            }
        }
    }

    /// <summary>Drops comments and empty lines, and puts indented lines behind those that they go on with.</summary>
    static List<(int Line, string Text)> Join(string[] lines, Action<int, string> wrong)
    {
        var joined = new List<(int Line, string Text)>();
        for (int i = 0; i < lines.Length; i++)
        {
            string text = Comment().Replace(lines[i], "").TrimEnd();
            if (text == "") continue;
            if (!char.IsWhiteSpace(text[0])) joined.Add((i + 1, text));
            else if (joined.Count > 0) joined[^1] = (joined[^1].Line, $"{joined[^1].Text} {text.TrimStart()}");
            else wrong(i + 1, "an indented line needs one above that it goes on with");
        }
        return joined;
    }

    void Read(int line, string text)
    {
        if (Section().Match(text) is { Success: true } section) Begin(line, section.Groups[1].Value.Trim());
        else if (columnsFollow) (columns, columnsFollow) = (Cells(text), false);
        else if (columns != null) ReadGridRow(line, Cells(text));
        else if (Assignment().Match(text) is { Success: true } given)
        {
            var parameters = given.Groups["parameters"];
            Give(open, given.Groups["name"].Value, new(given.Groups["value"].Value, line,
                parameters.Success ? parameters.Value.Split(',', StringSplitOptions.TrimEntries) : null));
        }
        else throw new FormulaException($"\"{text}\" is neither \"Name = value\" nor the beginning of a row");
    }

    void Begin(int line, string section)
    {
        columns = null;
        columnsFollow = section == "rows";
        if (columnsFollow) return;
        open = [];
        if (section == "common") common = open;
        else Rows.Add(new(line, open, common, everywhere));
        if (section is not ("common" or "row")) open["ID"] = new(section, line);
    }

    void ReadGridRow(int line, string[] cells)
    {
        if (cells.Length > columns!.Length)
            throw new FormulaException($"{cells.Length} cells for {columns.Length} columns; two spaces end a cell");
        var row = new WrittenRow(line, [], common, everywhere);
        for (int i = 0; i < cells.Length; i++)
            if (cells[i] != "-") Give(row.Own, columns[i], new(cells[i], line));
        Rows.Add(row);
    }

    static void Give(Values values, string name, Written value)
    {
        if (!values.TryAdd(name, value)) throw new FormulaException($"{name} is given twice");
    }

    static string[] Cells(string line) => [.. Cell().Matches(line).Select(cell => cell.Value)];

    [GeneratedRegex(@"(^\s*|\s\s|\t)#( .*)?$")]
    private static partial Regex Comment();

    [GeneratedRegex(@"^\[([^\]]+)\]$")]
    private static partial Regex Section();

    [GeneratedRegex(@"^(?<name>\w+)(\((?<parameters>[\w\s,]+)\))?\s*=\s*(?<value>.*)$")]
    private static partial Regex Assignment();

    [GeneratedRegex(@"(?:"".*?""|\S.*?)(?=\s\s|\t|$)")]
    private static partial Regex Cell();
}
