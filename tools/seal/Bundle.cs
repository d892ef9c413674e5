using System.Security.Cryptography;
using System.Xml.Linq;

namespace Seal;

/// <summary>
/// A game for macOS is a folder. Its seal is a list of what each file in it must be, and the game's program vouches for the list. Nobody says
/// who has made it, for that takes Apple; but what has no seal at all macOS takes for damaged.
/// </summary>
public static class Bundle
{
    const string Programs = "MacOS/";

    public static void Seal(string folder)
    {
        string contents = Path.Combine(folder, "Contents"), about = Path.Combine(contents, "Info.plist");
        string list = Path.Combine(Directory.CreateDirectory(Path.Combine(contents, "_CodeSignature")).FullName, "CodeResources");
        File.Delete(list);

        var facts = XDocument.Load(about).Root!.Element("dict")!;
        string game = Programs + Entry(facts, "CFBundleExecutable").Value;
        using var rules = typeof(Bundle).Assembly.GetManifestResourceStream("rules")!;            // macOS distrusts other ones
        var seal = XDocument.Load(rules);
        seal.DocumentType!.InternalSubset = null;     // else it is written as one that is empty
        var (files, old) = (Entry(seal.Root!.Element("dict")!, "files2"), Entry(seal.Root.Element("dict")!, "files"));
        foreach (string file in Directory.GetFiles(contents, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string name = Path.GetRelativePath(contents, file).Replace('\\', '/');
            if (file == about || name == game) continue;
            if (name.StartsWith(Programs))            // it has a signature of its own
            {
                byte[] code = Signature.Write(file, Path.GetFileNameWithoutExtension(file));
                var demand = new XElement("string", $"cdhash H\"{Convert.ToHexStringLower(code)}\"");
                files.Add(Named(name, new XElement("dict", Named("cdhash", Data(code)), Named("requirement", demand))));
            }
            else
            {
                byte[] bytes = File.ReadAllBytes(file);
                files.Add(Named(name, new XElement("dict", Named("hash2", Data(SHA256.HashData(bytes))))));
                old.Add(Named(name, Data(SHA1.HashData(bytes))));
            }
        }
        File.WriteAllText(list, $"{seal.Declaration}\n{seal}\n");
        Signature.Write(Path.Combine(contents, game), Entry(facts, "CFBundleIdentifier").Value, File.ReadAllBytes(about), File.ReadAllBytes(list));
    }

    static XElement Entry(XElement dictionary, string key) =>
        (XElement)dictionary.Elements("key").First(name => name.Value == key).ElementsAfterSelf().First();

    static object[] Named(string key, XElement value) => [new XElement("key", key), value];

    static XElement Data(byte[] bytes) => new("data", Convert.ToBase64String(bytes));
}
