using System.Buffers.Binary;
using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text;
using Game.Data;

namespace Tests.Data;

public sealed class MasterDataTests
{
    public static TheoryData<Type> RowTypes =>
        [.. typeof(IRow).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRow)))];

    [Theory]
    [MemberData(nameof(RowTypes))]
    public void A_table_reads_back_as_it_was_written(Type rowType) =>
        GetType().GetMethod(nameof(ReadBack), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(rowType).Invoke(null, null);

    static void ReadBack<T>() where T : class, IRow, new()
    {
        var random = new Random(3);
        var rows = Enumerable.Range(1, 20).Reverse().Select(id => Fill(new T(), id, random)).ToArray();
        var read = new MasterDataReader(new DatabaseBuilder().Append(rows).Build()).Rows<T>();
        Assert.Equal(rows.Reverse().Select(Describe), read.Select(Describe));
    }

    static T Fill<T>(T row, int id, Random random)
    {
        foreach (var field in typeof(T).GetProperties()) field.SetValue(row, field.Name == "ID" ? id : Any(field.PropertyType, random));
        return row;
    }

    static object? Any(Type type, Random random)
    {
        int size = random.Next(4);
        if (type == typeof(int)) return random.Next(2) == 0 ? random.Next(300) : random.Next(int.MinValue, int.MaxValue);
        if (type == typeof(float)) return random.NextSingle() * 1000;
        if (type == typeof(bool)) return size > 1;
        if (type == typeof(BigInteger)) return BigInteger.Pow(random.Next(-9, 9), random.Next(90));
        if (type == typeof(string)) return size == 0 ? null : new string('灯', random.Next(40));
        if (type.IsEnum) return Enum.ToObject(type, random.Next(99));
        if (size == 0) return null;
        if (type.IsArray)
        {
            var list = Array.CreateInstance(type.GetElementType()!, size - 1);
            for (int i = 0; i < list.Length; i++) list.SetValue(Any(type.GetElementType()!, random), i);
            return list;
        }
        var map = (IDictionary)Activator.CreateInstance(type)!;
        var (key, content) = (type.GetGenericArguments()[0], type.GetGenericArguments()[1]);
        for (int i = 1; i < size; i++) map[key == typeof(int) ? 9 - i : $"{i}"] = Any(content, random);
        return map;
    }

    static string Describe(object? value) => value switch
    {
        null => "absent",
        string text => $"\"{text}\"",
        IDictionary map => $"{{{string.Join(", ", map.Keys.Cast<object>().Select(key => $"{key}: {Describe(map[key])}"))}}}",
        IEnumerable list => $"[{string.Join(", ", list.Cast<object>())}]",
        IRow row => string.Join("; ", row.GetType().GetProperties().Select(field => $"{field.Name} {Describe(field.GetValue(row))}")),
        _ => $"{value}",
    };

    /// <summary>A file with one table in plain form.</summary>
    static byte[] FileOf(string table, params byte[] rows)
    {
        byte[] place = [0x92, 0xD2, 0, 0, 0, 0, 0xD2, 0, 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(place.AsSpan(7), rows.Length);
        return [0x81, (byte)(0xA0 + table.Length), .. Encoding.ASCII.GetBytes(table), .. place, .. rows];
    }

    [Fact]
    public void Rows_have_their_form()
    {
        byte[] row = Convert.FromHexString(
            "8AA2494407A5486F6E6F72C402E803A55469746C6500A55363656E65CD03E9A9546F74616C5374617200AE4973556E6C6F636B53797374656D01"
            + "A75370656369616C920304AC556E6C6F636B53797374656D0CAA477569646547726F757000A54576656E7400");
        byte[] file = FileOf("unlockinfo", [0x91, .. row]);
        var expected = new UnlockInfo { ID = 7, Honor = 1000, Scene = 1001, IsUnlockSystem = 1, Special = [3, 4], UnlockSystem = 12 };
        Assert.Equal(Describe(expected), Describe(Assert.Single(new MasterDataReader(file).Rows<UnlockInfo>())));

        // Short tables stay plain, so this is also how they are written.
        byte[] price = FileOf("flushed", [0x91, 0x82, 0xA2, .. "ID"u8, 1, 0xA5, .. "Price"u8, 0xC4, 2, 0x80, 0]);
        Assert.Equal(price, new DatabaseBuilder().Append([new Flushed { ID = 1, Price = 128 }]).Build());
    }

    [Fact]
    public void Equal_texts_are_one()
    {
        var file = new MasterDataReader(new DatabaseBuilder()
            .Append([new ItemInfo { ID = 1, Name = "Broken Gong" }])
            .Append([new BaseSkillInfo { ID = 1, Condition = { [2] = "Broken Gong" } }]).Build());
        Assert.Same(file.Rows<ItemInfo>()[0].Name, file.Rows<BaseSkillInfo>()[0].Condition[2]);
    }

    [Fact]
    public void A_file_cut_anywhere_is_refused()
    {
        byte[] file = new DatabaseBuilder()
            .Append([new Global { ID = 1 }])
            .Append(Enumerable.Range(1, 50).Select(id => new Language { ID = id, Index = $"Key{id}", Value = "Welcome" })).Build();
        Assert.Equal(50, new MemoryDatabase(file).LanguageTable.Count);
        for (int length = 0; length < file.Length; length++)
            Assert.Throws<InvalidDataException>(() => new MemoryDatabase(file.AsMemory(0, length)));
    }

    [Theory] // of table "flushed": A7 66 6C 75 73 68 65 64, then its place and the rows
    [InlineData(true, "81A7666C757368656492000190")]
    [InlineData(false, "81A7666C757368656492000290")] // one byte too long
    [InlineData(false, "81A7666C757368656492FF0190")] // before the body
    [InlineData(false, "81A7666C75736865649300000090")] // a place of three numbers
    [InlineData(false, "81A7666C7573686564C0")] // no place
    [InlineData(false, "82A7666C757368656492000190A7666C757368656492000190")] // twice
    [InlineData(false, "C0")] // no header
    [InlineData(false, "81A7666C7573686564920001C0")] // no rows
    [InlineData(false, "81A7666C757368656492000291C0")] // an absent row
    [InlineData(true, "81A7666C75736865649200059181A16101")] // an unknown field
    [InlineData(false, "81A7666C75736865649200069181A24944C2")] // an ID that is no number
    [InlineData(false, "81A7666C757368656492000A9181A24944CE80000000")] // one too large
    public void Only_a_sound_file_is_read(bool sound, string file)
    {
        var failure = Record.Exception(() => new MasterDataReader(Convert.FromHexString(file)).Rows<Flushed>());
        Assert.Equal(sound ? null : typeof(InvalidDataException), failure?.GetType());
    }
}
