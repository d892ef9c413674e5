using Game.Data;

namespace Tests.Render;

/// <summary>Whoever is hired has a face, which nobody else has, and walks about with it.</summary>
public sealed class FaceTests
{
    static readonly string content = Path.Combine(AppContext.BaseDirectory, "content");
    static readonly MemoryDatabase data = new(File.ReadAllBytes(Path.Combine(content, "tables_En")));

    [Fact]
    public void No_two_masters_share_a_face()
    {
        // Graduates come in six kinds, like the students they were.
        var faces = data.MasterInfoTable.All.Where(master => master.Type != MasterPool.Graduate).GroupBy(master => master.Icon);
        var twins = faces.Where(face => face.Count() > 1);
        Assert.Empty(twins.Select(face => $"{face.Key}: {string.Join(", ", face.Select(master => master.ID))}"));
    }

    [Fact]
    public void Everybody_with_a_portrait_looks_like_it_in_the_yard()
    {
        var bodies = File.ReadLines(Path.Combine(content, "models", "looks.txt")).Select(line => line.Split(' ')[0]).ToHashSet();
        var faces = data.MasterInfoTable.All.Select(master => master.Icon).Concat(data.StudentInfoTable.All.Select(student => student.Icon));
        Assert.Empty(faces.Except(bodies));
    }
}
