using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Xml.Linq;
using Seal;

namespace Tests.Tools;

/// <summary>
/// There is no Mac here. So these tests look at a sealed game as macOS does before it starts one, by what is published about its signatures.
/// </summary>
public sealed class SealTests : IDisposable
{
    const string Game = "MacOS/NineLanterns", Library = "MacOS/libraylib.dylib", About = "Info.plist", List = "_CodeSignature/CodeResources",
        Text = "Resources/content/words.txt";

    readonly string folder = Directory.CreateTempSubdirectory("seal").FullName;

    /// <summary>Two real programs: one that has been signed before, and one that hasn't.</summary>
    public SealTests()
    {
        foreach (string name in (string[])[Game, Text, About]) Directory.CreateDirectory(Path.GetDirectoryName(At(name))!);
        foreach (var (name, system) in (ReadOnlySpan<(string, string)>)[(Game, "osx-arm64"), (Library, "osx-x64")])
            File.Copy(Path.Combine(AppContext.BaseDirectory, "runtimes", system, "native/libraylib.dylib"), At(name));
        File.WriteAllText(At(Text), "Welcome!");
        File.WriteAllText(At(About), "<plist><dict><key>CFBundleExecutable</key><string>NineLanterns</string>"
            + "<key>CFBundleIdentifier</key><string>studio.test</string></dict></plist>");
        Bundle.Seal(folder);
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_sealed_game_is_whole_and_can_be_sealed_anew()
    {
        Inspect();
        File.AppendAllText(At(Text), " Come in!");
        Bundle.Seal(folder);
        Inspect();
    }

    [Theory]
    [InlineData(Game)]
    [InlineData(Library)]
    [InlineData(Text)]
    [InlineData(About)]
    [InlineData(List)]
    public void One_changed_byte_breaks_the_seal(string file)
    {
        byte[] bytes = File.ReadAllBytes(At(file));
        bytes[bytes.Length / 3] ^= 1;
        File.WriteAllBytes(At(file), bytes);
        Assert.Throws<InvalidDataException>(Inspect);
    }

    [Fact]
    public void So_does_a_file_too_many_or_too_few()
    {
        File.Move(At(Text), At(Text) + "2");
        Assert.Throws<InvalidDataException>(Inspect);
        File.Delete(At(Text) + "2");
        Assert.Throws<InvalidDataException>(Inspect);
    }

    string At(string name) => Path.Combine(folder, "Contents", name);

    void Inspect()
    {
        InspectProgram(Game, File.ReadAllBytes(At(About)), File.ReadAllBytes(At(List)));
        var files = XDocument.Load(At(List)).Descendants("key").First(key => key.Value == "files2").ElementsAfterSelf().First();
        var listed = files.Elements("key").ToDictionary(key => key.Value,
            key => Convert.FromBase64String(key.ElementsAfterSelf().First().Element("data")!.Value));
        var present = Directory.GetFiles(At(""), "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(At(""), file));
        Demand(present.Except([Game, About, List]).Order().SequenceEqual(listed.Keys.Order()), "other files than on the list");
        foreach (var (name, hash) in listed)
            Demand(hash.SequenceEqual(name == Library ? InspectProgram(name)[..20] : SHA256.HashData(File.ReadAllBytes(At(name)))), name);
    }

    /// <summary>Looks at each page of a program and at the files for which it vouches; gives the hash by which it is known.</summary>
    byte[] InspectProgram(string name, byte[]? about = null, byte[]? list = null)
    {
        ReadOnlySpan<byte> file = File.ReadAllBytes(At(name));
        int command = 32;
        while (Little(file, command) != 0x1d) command += Little(file, command + 4);
        int end = Little(file, command + 8);
        Demand(end + Little(file, command + 12) == file.Length, $"{name} goes on behind its signature");
        var signature = file[end..];
        var directory = signature[Big(signature, 16)..];
        directory = directory[..Big(directory, 4)];
        int hashes = Big(directory, 16), pages = Big(directory, 28);
        Demand(Big(directory, 32) == end && pages == (end + 4095) / 4096, $"{name} is not signed whole");
        for (int i = 0; i < pages; i++)
        {
            var page = file[(i * 4096)..Math.Min(end, i * 4096 + 4096)];
            Demand(directory.Slice(hashes + 32 * i, 32).SequenceEqual(SHA256.HashData(page)), $"page {i} of {name}");
        }
        if (about != null) Demand(directory.Slice(hashes - 32, 32).SequenceEqual(SHA256.HashData(about)), About);
        if (list != null) Demand(directory.Slice(hashes - 96, 32).SequenceEqual(SHA256.HashData(list)), List);
        return SHA256.HashData(directory);
    }

    static int Little(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);
    static int Big(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32BigEndian(bytes[at..]);

    static void Demand(bool holds, string what)
    {
        if (!holds) throw new InvalidDataException(what);
    }
}
