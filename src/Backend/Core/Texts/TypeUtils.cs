using System.Reflection;

namespace Nimbo;

/// <summary>Checks which types of values can be shown as custom data.</summary>
public static class TypeUtils
{
    public static bool IsSupportedList(object? value) =>
        value?.GetType() is { } type && (type == typeof(List<string>) || type == typeof(List<int>) || type == typeof(List<float>));

    public static bool IsSupportedList(FieldInfo field, object owner) =>
        field.FieldType.IsGenericType && field.GetValue(owner) is List<string> or List<int> or List<float>;

    public static bool IsFloat(object? value) => value is float;

    public static bool IsInt(object? value) => value is int;
}
