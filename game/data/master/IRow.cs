namespace Game.Data;

/// <summary>
/// A row of a table. The properties of a row, in their order, are the fields of the master-data file, so a row has no others.
/// </summary>
public interface IRow
{
    int ID { get; }
}

/// <summary>A row that nothing in the game reads yet: its table may be missing.</summary>
public interface ISpareRow : IRow;

/// <summary>The numbers in this field are IDs of rows of <typeparamref name="T"/>; 0 means none.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RowAttribute<T> : Attribute where T : IRow;

/// <summary>The keys of this map are IDs of rows of <typeparamref name="T"/>.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyRowAttribute<T> : Attribute where T : IRow;

/// <summary>Nothing reads this field yet, so nobody shall fill it.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SpareAttribute : Attribute;

/// <summary>The name of a picture, or several divided by ";".</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PictureAttribute : Attribute;

/// <summary>The least and the most that the number may be, or each number of a list.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class WithinAttribute(int least, int most) : Attribute
{
    public int Least => least;
    public int Most => most;
}

/// <summary>Numbers here may be below zero. Everywhere else that is a slip of the pen.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SignedAttribute : Attribute;

/// <summary>The list has exactly this many numbers.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class LengthAttribute(int length) : Attribute
{
    public int Length => length;
}
