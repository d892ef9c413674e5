namespace Kembrel;

public static class TypeExtension
{
    /// <summary>Also of a generic class whose types are left open, such as <c>List&lt;&gt;</c>.</summary>
    public static bool IsInherits(this Type tSelf, Type tBase)
    {
        if (tBase.IsAssignableFrom(tSelf)) return true;
        for (var type = tSelf.BaseType; type != null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == tBase) return true;
        return false;
    }
}
