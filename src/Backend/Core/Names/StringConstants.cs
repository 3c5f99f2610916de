using System.Reflection;

namespace Nimbo;

static class StringConstants
{
    static IEnumerable<FieldInfo> Fields(Type table) =>
        table.GetFields(BindingFlags.Public | BindingFlags.Static).Where(f => f.IsLiteral && f.FieldType == typeof(string));

    /// <summary>Values of the public string constants of a class, in the order of declaration.</summary>
    public static List<string> ValuesOf(Type table) => [.. Fields(table).Select(f => (string)f.GetRawConstantValue()!)];

    public static List<string> NamesOf(Type table) => [.. Fields(table).Select(f => f.Name)];
}
