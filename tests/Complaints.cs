using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;
using Xunit.Sdk;
using Xunit.v3;

[assembly: Tests.Complaints]

namespace Tests;

/// <summary>
/// What the game complains of in its log, a warning or an error, fails the test in which it does so, unless the test expects it.
/// </summary>
public sealed class Complaints : BeforeAfterTestAttribute
{
    static readonly ConditionalWeakTable<ITest, List<string>> all = [];

    static List<string> Mine => all.GetOrCreateValue(TestContext.Current.Test!);

    /// <summary>Says that the game has complained of these, in whatever order: a part of each text will do.</summary>
    public static void Expect(params string[] texts)
    {
        lock (Mine)
            foreach (string text in texts)
            {
                int index = Mine.FindIndex(complaint => complaint.Contains(text));
                if (index < 0) Assert.Fail($"The game did not complain of \"{text}\", but of:\n{string.Join('\n', Mine)}");
                Mine.RemoveAt(index);
            }
    }

    /// <summary>The same, however often.</summary>
    public static void ExpectMany(string text)
    {
        Expect(text);
        lock (Mine) Mine.RemoveAll(complaint => complaint.Contains(text));
    }

    public static void Hear(Severity severity, string text)
    {
        var context = TestContext.Current;
        context.TestOutputHelper?.WriteLine(text);    // is shown when the test fails
        if (severity == Severity.Info) return;
        // Nobody asks any more while the test is put away, nor yet while its data are made.
        if (context.Test == null || context.TestState != null) throw new XunitException(text);
        lock (Mine) Mine.Add(text);
    }

    public override void After(MethodInfo method, IXunitTest test)
    {
        lock (Mine)
            if (Mine.Count > 0) Assert.Fail($"The game complained {Mine.Count} times:\n{string.Join('\n', Mine.Distinct().Take(20))}");
    }
}
