using System.Buffers.Binary;
using System.Text;

namespace Seal;

/// <summary>
/// A program or library for macOS. It begins with a head, and with commands that say what lies where; at its end there is room for a signature.
/// </summary>
sealed class Executable
{
    const int Magic = unchecked((int)0xfeedfacf), Segment = 0x19, Signature = 0x1d;            // the last two are kinds of commands
    const int Head = 32, Commands = 16, CommandBytes = 20, SignatureCommand = 16, MemoryPage = 0x4000;
    const int InMemory = 32, Place = 40, Size = 48;   // where the command about a segment says how large it is, and where it lies in the file

    readonly string file;
    readonly int text, last, signature;               // where the commands stand about the code, the last segment and the signature
    byte[] bytes;

    public Executable(string file)
    {
        this.file = file;
        bytes = File.ReadAllBytes(file);
        if (Read(0) != Magic) throw new InvalidDataException($"{file} is no program for macOS.");
        int end = Head + Read(CommandBytes);
        for (int at = Head; at < end; at += Read(at + 4))
            if (Read(at) == Signature) signature = at;
            else if (Read(at) == Segment && IsCalled(at, "__TEXT")) text = at;
            else if (Read(at) == Segment && IsCalled(at, "__LINKEDIT")) last = at;

        if (signature == 0)                           // it never had one; between commands and code there is room for one more
        {
            signature = end;
            Write(end, Signature, SignatureCommand, Up(bytes.Length, 16));
            Write(Commands, Read(Commands) + 1, Read(CommandBytes) + SignatureCommand);
        }
        Array.Resize(ref bytes, Read(signature + 8));
    }

    /// <summary>All that is signed.</summary>
    public ReadOnlySpan<byte> Bytes => bytes;

    public int TextSize => Read(text + Size);

    /// <summary>Notes how long the signature will be.</summary>
    public void Reserve(int size)
    {
        int segment = bytes.Length + size - Read(last + Place);
        Write(signature + 12, size);
        Write(last + InMemory, Up(segment, MemoryPage));
        Write(last + Size, segment);
    }

    public void Save(byte[] signature) => File.WriteAllBytes(file, [.. bytes, .. signature]);

    static int Up(int number, int step) => (number + step - 1) / step * step;

    bool IsCalled(int segment, string name) => Encoding.ASCII.GetString(bytes, segment + 8, 16).TrimEnd('\0') == name;

    int Read(int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at));

    void Write(int at, params ReadOnlySpan<int> numbers)
    {
        foreach (int number in numbers)
        {
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(at), number);
            at += 4;
        }
    }
}
