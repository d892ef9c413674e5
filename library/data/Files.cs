using System.Text;

namespace Kembrel;

/// <summary>
/// Files by path. Folders are made where they are missing. A folder is named by a path that ends with "/" or by that of any file in it.
/// </summary>
public static class Files
{
    public static char PathSeparator => '/';

    public static string? GetDirName(string? path) => Path.GetDirectoryName(path);
    public static string GetExtention(string path) => Path.GetExtension(path);
    public static string GetFileNameWithoutExtension(string path) => Path.GetFileNameWithoutExtension(path);
    public static bool Exist(string filePath) => File.Exists(filePath);

    public static DirectoryInfo EnsureFolder(string path) => Directory.CreateDirectory(GetDirName(path)!);

    public static string[] GetFilenamesAtDir(string path) => EnsureFolder(path).GetFiles().Map(file => file.Name);
    public static string[] GetFilePathesAtDir(string path) => EnsureFolder(path).GetFiles().Map(file => file.FullName);

    /// <summary>The extension with its dot, and in the same case.</summary>
    public static List<string> GetFilenamesAtDirOfExtention(string path, string extention) =>
        GetFilenamesAtDir(path).Filter(name => GetExtention(name) == extention);

    /// <summary>The files of a folder, then those of the folders in it.</summary>
    public static void ForEachFile(string dirPath, Action<FileInfo>? func)
    {
        if (func == null) return;
        var folder = EnsureFolder(dirPath);
        var (files, folders) = (folder.GetFiles(), folder.GetDirectories());
        foreach (var file in files) func(file);
        foreach (var inner in folders) ForEachFile(inner.FullName + PathSeparator, func);
    }

    /// <summary>In UTF-8, with a mark that says so.</summary>
    public static void WriteStringIntoFile(string code, string path) =>
        WriteBytesIntoFile([.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(code)], path);

    /// <summary>Until the new content is whole and on the disk, the old one stays: a crash or a full disk costs nothing.</summary>
    public static void WriteBytesIntoFile(byte[] data, string path)
    {
        EnsureFolder(path);
        string fresh = path + ".new";
        using (var file = File.Create(fresh))
        {
            file.Write(data);
            file.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>The empty text where there is no file. A mark at the file's beginning counts more than the encoding.</summary>
    public static string ReadStringIfFileExist(string path, Encoding? encoding = null) =>
        Exist(path) ? File.ReadAllText(path, encoding ?? Encoding.UTF8) : "";

    public static byte[]? ReadAllBytesIfFileExist(string path) => Exist(path) ? File.ReadAllBytes(path) : null;
}
