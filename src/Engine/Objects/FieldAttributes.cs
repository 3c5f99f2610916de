using System.Reflection;

namespace ZarnEngine;

/// <summary>Finds the attributes of a field, including those of the auto-property that it backs.</summary>
static class FieldAttributes
{
    public static T? Find<T>(FieldInfo field)
        where T : Attribute
    {
        if (field.GetCustomAttribute<T>() is { } found)
            return found;
        // The compiler stores an auto-property X in a field named "<X>k__BackingField".
        if (!field.Name.StartsWith('<') || !field.Name.EndsWith(">k__BackingField", StringComparison.Ordinal))
            return null;
        const BindingFlags OwnProperties = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], OwnProperties)?.GetCustomAttribute<T>();
    }
}
