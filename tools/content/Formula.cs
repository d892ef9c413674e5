using System.Numerics;

namespace Game.Content;

/// <summary>What a formula can ask for: the other fields of its row, and the designer's own names and functions.</summary>
public interface IScope
{
    Exact Value(string name);
    Exact Call(string name, Exact[] arguments);
}

/// <summary>A calculation, read once and worked out for each row.</summary>
public delegate Exact Formula(IScope scope);

/// <summary>Reads formulas out of a text, one after the other.</summary>
public sealed class FormulaReader(string text, ICollection<string> namesUsed)
{
    const int Many = 1000;                            // so deep may brackets and sums go: more are a slip, and would exhaust the stack

    static readonly string[] Comparisons = ["<>", "<=", ">=", "=", "<", ">"];
    int at, parts;

    public static Formula Read(string text, ICollection<string> namesUsed)
    {
        var reader = new FormulaReader(text, namesUsed);
        var formula = reader.Next();
        reader.ExpectEnd();
        return formula;
    }

    public bool AtEnd
    {
        get
        {
            while (at < text.Length && text[at] == ' ') at++;
            return at == text.Length;
        }
    }

    public void ExpectEnd()
    {
        if (!AtEnd) throw new FormulaException($"\"{text[at..]}\" was not expected");
    }

    public bool Take(string mark)
    {
        if (AtEnd || string.CompareOrdinal(text, at, mark, 0, mark.Length) != 0) return false;
        at += mark.Length;
        return true;
    }

    public void Expect(string mark)
    {
        if (!Take(mark)) throw new FormulaException($"\"{mark}\" is missing{(AtEnd ? " at the end" : $" before \"{text[at..]}\"")}");
    }

    /// <summary>Plain text up to a mark or the end.</summary>
    public string TakeText(char mark)
    {
        int start = at, end = text.IndexOf(mark, at);
        at = end < 0 ? text.Length : end;
        return text[start..at].Trim();
    }

    public Formula Next()
    {
        var left = Sum();
        foreach (string sign in Comparisons)
        {
            if (!Take(sign)) continue;
            var right = Sum();
            return scope =>
            {
                int order = left(scope).CompareTo(right(scope));
                return sign switch
                {
                    "=" => order == 0,
                    "<>" => order != 0,
                    "<" => order < 0,
                    "<=" => order <= 0,
                    ">" => order > 0,
                    _ => order >= 0,
                };
            };
        }
        return left;
    }

    Formula Sum()
    {
        var sum = Product();
        while (true)
        {
            var left = sum;
            if (Take("+")) { var right = Product(); sum = scope => left(scope) + right(scope); }
            else if (Take("-")) { var right = Product(); sum = scope => left(scope) - right(scope); }
            else return sum;
        }
    }

    Formula Product()
    {
        var product = Power();
        while (true)
        {
            var left = product;
            if (Take("*")) { var right = Power(); product = scope => left(scope) * right(scope); }
            else if (Take("/")) { var right = Power(); product = scope => left(scope) / right(scope); }
            else if (Take("%")) { var right = Power(); product = scope => left(scope) % right(scope); }
            else return product;
        }
    }

    Formula Power()
    {
        if (++parts > Many) throw new FormulaException($"it has more than {Many} parts");
        if (Take("-")) { var negative = Power(); return scope => -negative(scope); }
        var number = Single();
        if (!Take("^")) return number;
        var exponent = Power();
        return scope => number(scope).Power(exponent(scope));
    }

    Formula Single()
    {
        if (Take("("))
        {
            var inner = Next();
            Expect(")");
            return inner;
        }
        if (AtEnd) throw new FormulaException("a number is missing at the end");
        if (char.IsAsciiDigit(text[at])) return Number();
        string name = Word(c => char.IsLetterOrDigit(c) || c == '_');
        if (name == "") throw new FormulaException($"\"{text[at..]}\" is no number");
        if (name is "true" or "false") return _ => name == "true";
        if (!Take("("))
        {
            namesUsed.Add(name);
            return scope => scope.Value(name);
        }
        var arguments = new List<Formula>();
        while (!Take(")"))
        {
            if (arguments.Count > 0) Expect(",");
            arguments.Add(Next());
        }
        return Function(name, [.. arguments]);
    }

    Formula Number()
    {
        string digits = Word(c => char.IsAsciiDigit(c) || c == '_').Replace("_", "");
        int decimals = 0;
        if (at + 1 < text.Length && text[at] == '.' && char.IsAsciiDigit(text[at + 1]))
        {
            at++;
            string behind = Word(char.IsAsciiDigit);
            digits += behind;
            decimals = behind.Length;
        }
        int thousands = 0;
        if (at < text.Length && char.IsLetter(text[at]))
        {
            string unit = Word(char.IsLetterOrDigit);
            thousands = "_kMBT".IndexOf(unit, StringComparison.Ordinal);
            if (unit.Length != 1 || thousands < 1) throw new FormulaException($"\"{unit}\" is no unit: there are k, M, B and T");
        }
        Exact number = new(BigInteger.Parse(digits) * BigInteger.Pow(1000, thousands), BigInteger.Pow(10, decimals));
        return _ => number;
    }

    string Word(Func<char, bool> belongs)
    {
        int start = at;
        while (at < text.Length && belongs(text[at])) at++;
        return text[start..at];
    }

    Formula Function(string name, Formula[] arguments)
    {
        switch (name, arguments.Length)
        {
            case ("if", 3): return scope => arguments[arguments[0](scope).CompareTo(0) != 0 ? 1 : 2](scope);
            case ("min", > 0): return scope => arguments.Min(each => each(scope));
            case ("max", > 0): return scope => arguments.Max(each => each(scope));
            case ("floor", 1): return scope => arguments[0](scope).Floor();
            case ("ceil", 1): return scope => arguments[0](scope).Ceiling();
            case ("round", 1): return scope => arguments[0](scope).Round();
            case ("nice", 1): return scope => arguments[0](scope).Nice(2);
            case ("nice", 2): return scope => arguments[0](scope).Nice(arguments[1](scope).Count());
            case ("pick", > 1):
                return scope =>
                {
                    var number = arguments[0](scope).Whole();
                    if (number < 1 || number >= arguments.Length) throw new FormulaException($"pick has no value number {number}");
                    return arguments[(int)number](scope);
                };
        }
        namesUsed.Add(name);
        return scope => scope.Call(name, [.. arguments.Select(each => each(scope))]);
    }
}
