using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using Game.Content;
using Game.Core;
using Game.Data;

namespace Tests.Data;

public sealed class ColumnTests
{
    /// <summary>The records themselves read the one, formulas of its table the other.</summary>
    static readonly string[] readElsewhere = ["BaseSkillInfo.Level", "HonorInfo.BlockUnlock"];

    /// <summary>Whoever fills a column that nothing reads waits in vain, and only of those marked as spare the content check warns.</summary>
    [Fact]
    public void Just_the_columns_that_nothing_reads_are_marked_as_spare()
    {
        HashSet<string> read = [.. readElsewhere, .. Mentioned(typeof(TableManager)), .. Mentioned(typeof(DataCheck))];
        var wrong =
            from table in ContentTests.Data.Tables
            where !table.RowType.IsAssignableTo(typeof(ISpareRow))
            let keys = string.Join(", ", table.Keys.Select(key => key.Name.Trim('(', ')'))).Split(", ")
            from field in table.RowType.GetProperties()
            let name = $"{table.RowType.Name}.{field.Name}"
            where (read.Contains(name) || keys.Contains(field.Name)) == field.IsDefined(typeof(SpareAttribute))
            select name;
        Assert.Empty(wrong);
    }

    /// <summary>Properties of others that the code around a type reads.</summary>
    static List<string> Mentioned(Type one)
    {
        using var file = new PEReader(File.OpenRead(one.Assembly.Location));
        var code = file.GetMetadataReader();
        var names = new List<string>();
        foreach (var member in code.MemberReferences.Select(code.GetMemberReference))
            if (member.Parent.Kind == HandleKind.TypeReference && code.GetString(member.Name) is ['g', 'e', 't', '_', .. var property])
                names.Add($"{code.GetString(code.GetTypeReference((TypeReferenceHandle)member.Parent).Name)}.{property}");
        return names;
    }
}
