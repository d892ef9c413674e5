using System.Globalization;
using System.Text;

namespace Kembrel;

public partial class KJson
{
    /// <summary>Writes without any white space, in plain ASCII.</summary>
    public sealed class Serializer
    {
        const string def_null = "null", def_true = "true", def_false = "false";

        readonly StringBuilder builder = new();
        int depth;

        Serializer() { }

        public static string Serialize(object? value)
        {
            var writer = new Serializer();
            writer.Write(value);
            return writer.builder.ToString();
        }

        void Write(object? value)
        {
            switch (value)
            {
                case null: builder.Append(def_null); break;
                case bool truth: builder.Append(truth ? def_true : def_false); break;
                case KJson node: WriteNode(node); break;
                case sbyte or byte or short or ushort or int or uint or long or ulong:
                    builder.Append(CultureInfo.InvariantCulture, $"{value}");
                    break;
                case float number: WriteNumber(number, number.ToString("G7", CultureInfo.InvariantCulture), "G9"); break;
                case double number: WriteNumber(number, number.ToString("G15", CultureInfo.InvariantCulture), "G17"); break;
                case decimal number: Write((double)number); break;
                default: WriteText(value.ToString() ?? ""); break;
            }
        }

        void WriteNode(KJson node)
        {
            if (++depth > Deserializer.Deepest) throw new KJsonException("The nodes lie too deep, or within themselves.");
            bool first = true;
            builder.Append(node.isList ? '[' : '{');
            if (node.isList)
                foreach (object? element in node.ListData)
                {
                    Part();
                    Write(element);
                }
            else
                foreach (var (key, value) in node.Data)
                {
                    Part();
                    WriteText(key);
                    builder.Append(':');
                    Write(value);
                }
            builder.Append(node.isList ? ']' : '}');
            depth--;

            void Part()
            {
                if (!first) builder.Append(',');
                first = false;
            }
        }

        /// <summary>The short text if it reads back as the same number, else all digits. JSON has no word for what is not finite.</summary>
        void WriteNumber<T>(T number, string text, string allDigits) where T : System.Numerics.IFloatingPoint<T>
        {
            if (!T.IsFinite(number)) text = def_null;
            else if (T.Parse(text, CultureInfo.InvariantCulture) != number) text = number.ToString(allDigits, CultureInfo.InvariantCulture);
            builder.Append(text);
        }

        void WriteText(string text)
        {
            builder.Append('"');
            foreach (char c in text)
                _ = c switch
                {
                    '\b' => builder.Append("\\b"),
                    '\t' => builder.Append("\\t"),
                    '\n' => builder.Append("\\n"),
                    '\f' => builder.Append("\\f"),
                    '\r' => builder.Append("\\r"),
                    '"' or '\\' => builder.Append('\\').Append(c),
                    >= ' ' and <= '~' => builder.Append(c),
                    _ => builder.Append(CultureInfo.InvariantCulture, $"\\u{(int)c:x4}"),
                };
            builder.Append('"');
        }
    }
}
