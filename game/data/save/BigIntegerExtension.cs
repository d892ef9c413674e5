using System.Numerics;
using Google.Protobuf;

namespace Game.Data;

/// <summary>Big integers in the save file: two's complement, lowest byte first, as few bytes as hold the number.</summary>
public static class BigIntegerExtension
{
    public static ByteString ToByteString(this BigInteger value) => UnsafeByteOperations.UnsafeWrap(value.ToByteArray());

    /// <summary>A field that was never set is empty and reads as zero.</summary>
    public static BigInteger ToBigInteger(this ByteString bytes) => new(bytes.Span);
}
