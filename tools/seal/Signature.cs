using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Seal;

/// <summary>
/// The signature of a program for macOS: hashes of all its pages, and of the files for which it vouches. Macs with Apple's own processor start
/// nothing without one. Ours says only that nothing has changed: to say who has made it takes a certificate.
/// </summary>
static class Signature
{
    const uint Whole = 0xfade0cc0, Hashes = 0xfade0c02, Demands = 0xfade0c01, Signatory = 0xfade0b01;            // kinds of parts
    const uint HashesPlace = 0, DemandsPlace = 2, SignatoryPlace = 0x10000;
    const uint Version = 0x20400, ByNobody = 2, IsGame = 1, PageBits = 12, HashKind = 0x20020000;                // of 32 bytes, SHA-256
    const int Page = 1 << (int)PageBits, Known = 20;

    static readonly byte[] noDemands = Numbers(Demands, 12, 0), noSignatory = Numbers(Signatory, 8);

    /// <summary>Signs a program or library anew.</summary>
    /// <param name="about">What the game says about itself, if this is the game.</param>
    /// <param name="list">And the list of its files.</param>
    /// <returns>The hash by which others know it.</returns>
    public static byte[] Write(string file, string name, byte[]? about = null, byte[]? list = null)
    {
        var program = new Executable(file);
        program.Reserve(Join(HashAll()).Length);      // the program says how long its signature is, and that is signed, too
        byte[] hashes = HashAll();
        program.Save(Join(hashes));
        return SHA256.HashData(hashes)[..Known];

        byte[] HashAll() => Hash(program, name, list == null ? [noDemands, null] : [list, noDemands, about]);
    }

    /// <param name="vouched">The last one first.</param>
    static byte[] Hash(Executable program, string name, byte[]?[] vouched)
    {
        var code = program.Bytes;
        int pages = (code.Length + Page - 1) / Page, head = 88, first = head + name.Length + 1 + vouched.Length * SHA256.HashSizeInBytes;
        var all = new MemoryStream();
        all.Write(Numbers(Hashes, (uint)(first + pages * SHA256.HashSizeInBytes), Version, ByNobody, (uint)first, (uint)head,
            (uint)vouched.Length, (uint)pages, (uint)code.Length, HashKind | PageBits,
            0, 0, 0, 0, 0, 0, 0, 0, 0, (uint)program.TextSize, 0, vouched.Length > 2 ? IsGame : 0));
        all.Write(Encoding.UTF8.GetBytes(name + '\0'));
        foreach (byte[]? file in vouched) all.Write(file == null ? new byte[SHA256.HashSizeInBytes] : SHA256.HashData(file));
        for (int at = 0; at < code.Length; at += Page) all.Write(SHA256.HashData(code[at..Math.Min(at + Page, code.Length)]));
        return all.ToArray();
    }

    static byte[] Join(byte[] hashes)
    {
        const int head = 36, step = 16;
        int demands = head + hashes.Length, signatory = demands + noDemands.Length, end = signatory + noSignatory.Length;
        byte[] index = Numbers(Whole, (uint)end, 3, HashesPlace, head, DemandsPlace, (uint)demands, SignatoryPlace, (uint)signatory);
        return [.. index, .. hashes, .. noDemands, .. noSignatory, .. new byte[(step - end % step) % step]];
    }

    static byte[] Numbers(params uint[] numbers)
    {
        byte[] bytes = new byte[numbers.Length * sizeof(uint)];
        for (int i = 0; i < numbers.Length; i++) BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(i * sizeof(uint)), numbers[i]);
        return bytes;
    }
}
