using System.Globalization;
using System.Text;

namespace Kembrel;

public partial class KJson
{
    /// <summary>A forgiving reader: commas may be missing or repeated, and what follows the first value does not matter.</summary>
    public sealed class Deserializer : IDisposable
    {
        enum TOKEN { NONE, CURLY_OPEN, CURLY_CLOSE, SQUARED_OPEN, SQUARED_CLOSE, COLON, COMMA, STRING, NUMBER, TRUE, FALSE, NULL }

        const string WORD_BREAK = "{}[],:\"";

        /// <summary>Nodes within nodes: a text of nothing but brackets must not exhaust the stack.</summary>
        internal const int Deepest = 512;

        readonly StringReader json;
        int depth;

        Deserializer(string code) => json = new(code);

        public static object? Deserialize(string code)
        {
            using var reader = new Deserializer(code);
            try { return reader.ReadValue(reader.NextToken()); }
            catch (Exception e) { throw new Exception($"Json Deserialize Error : [{code.Length}| {code}] {e.Message}", e); }
        }

        public void Dispose() => json.Dispose();

        bool IsAtEnd => json.Peek() < 0;
        char Ahead => IsAtEnd ? throw new EndOfStreamException("The text ends where a value was expected.") : (char)json.Peek();

        /// <summary>What opens a value or parts it from its key is left for whoever reads on; the rest is taken.</summary>
        TOKEN NextToken()
        {
            while (char.IsWhiteSpace(Ahead))
            {
                json.Read();
                if (IsAtEnd) return TOKEN.NONE;
            }
            switch (Ahead)
            {
                case '{': return TOKEN.CURLY_OPEN;
                case '[': return TOKEN.SQUARED_OPEN;
                case '"': return TOKEN.STRING;
                case ':': return TOKEN.COLON;
                case '-' or (>= '0' and <= '9'): return TOKEN.NUMBER;
                case '}': json.Read(); return TOKEN.CURLY_CLOSE;
                case ']': json.Read(); return TOKEN.SQUARED_CLOSE;
                case ',': json.Read(); return TOKEN.COMMA;
            }
            return NextWord() switch { "true" => TOKEN.TRUE, "false" => TOKEN.FALSE, "null" => TOKEN.NULL, _ => TOKEN.NONE };
        }

        string NextWord()
        {
            var word = new StringBuilder();
            while (!IsAtEnd && !char.IsWhiteSpace(Ahead) && !WORD_BREAK.Contains(Ahead)) word.Append((char)json.Read());
            return word.ToString();
        }

        object? ReadValue(TOKEN token) => token switch
        {
            TOKEN.CURLY_OPEN => ReadNode(ReadObject),
            TOKEN.SQUARED_OPEN => ReadNode(ReadArray),
            TOKEN.STRING => ReadString(),
            TOKEN.NUMBER => ReadNumber(),
            TOKEN.TRUE => true,
            TOKEN.FALSE => false,
            _ => null,
        };

        KJson? ReadNode(Func<KJson?> read)
        {
            if (++depth > Deepest) throw new KJsonException($"More than {Deepest} nodes within each other.");
            json.Read();                              // the opening bracket
            var node = read();
            depth--;
            return node;
        }

        KJson? ReadObject()
        {
            var node = new KJson();
            while (true)
                switch (NextToken())
                {
                    case TOKEN.NONE: return null;
                    case TOKEN.COMMA: break;
                    case TOKEN.CURLY_CLOSE: return node;
                    default:
                        string key = ReadString();
                        if (NextToken() != TOKEN.COLON) return null;
                        json.Read();
                        node[key] = ReadValue(NextToken());
                        break;
                }
        }

        KJson? ReadArray()
        {
            var node = new KJson { isList = true };
            while (true)
                switch (NextToken())
                {
                    case TOKEN.NONE or TOKEN.COLON: return null;      // nobody would take the colon, and it would be met for ever
                    case TOKEN.COMMA: break;
                    case TOKEN.SQUARED_CLOSE: return node;
                    case var token: node.ListData.Add(ReadValue(token)); break;
                }
        }

        string ReadString()
        {
            var text = new StringBuilder();
            json.Read();                              // the opening quote
            while (json.Read() is >= 0 and not '"' and var c)
                if (c != '\\') text.Append((char)c);
                else if (ReadEscape() is { } escaped) text.Append(escaped);
            return text.ToString();
        }

        /// <summary>Nothing for a letter that means nothing.</summary>
        char? ReadEscape()
        {
            switch (json.Read())
            {
                case '"': return '"';
                case '\\': return '\\';
                case '/': return '/';
                case 'b': return '\b';
                case 'f': return '\f';
                case 'n': return '\n';
                case 'r': return '\r';
                case 't': return '\t';
                case 'u':
                    Span<char> digits = stackalloc char[4];
                    if (json.ReadBlock(digits) < 4) throw new EndOfStreamException("The text ends within an escaped character.");
                    return (char)ushort.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
                default: return null;
            }
        }

        /// <summary>As small a type as holds the number; 0 for what is none.</summary>
        object ReadNumber()
        {
            string word = NextWord();
            if (!word.Contains('.'))
            {
                _ = long.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long whole);
                return whole is > int.MinValue and < int.MaxValue ? (int)whole : (object)whole;
            }
            _ = double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out double number);
            if (!double.IsFinite(number)) number = 0;
            return number is > float.MinValue and < float.MaxValue ? (float)number : (object)number;
        }
    }
}
