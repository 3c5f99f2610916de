using System.Reflection;

namespace ZarnCharacter.Graph;

/// <summary>
/// Describes a class of actions, expressions, or extensions: its name in files, and its parameters in the order in which they are written.
/// </summary>
public sealed class AttachmentKind
{
    static readonly Dictionary<Type, AttachmentKind> all = typeof(AttachmentKind)
        .Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && BaseOf(type) is not null)
        .ToDictionary(static type => type, static type => new AttachmentKind(type));

    AttachmentKind(Type type)
    {
        Type = type;
        Name = BaseOf(type) == typeof(BaseExtension) ? BaseExtension.GetName(type) : type.Name;
        // Reflection doesn't guarantee the order of fields.
        Fields = [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).OrderBy(static field => field.MetadataToken)];
        Defaults = Make();
    }

    public Type Type { get; }
    public string Name { get; }
    public IReadOnlyList<FieldInfo> Fields { get; }

    /// <summary>An instance with default values. Don't modify it.</summary>
    public object Defaults { get; }

    public static IEnumerable<AttachmentKind> All => all.Values;

    public static AttachmentKind Of(object attachment) => all[attachment.GetType()];

    /// <summary>Returns null if no class has this name.</summary>
    public static AttachmentKind? Find<TBase>(string name) =>
        all.Values.FirstOrDefault(kind => kind.Name == name && typeof(TBase).IsAssignableFrom(kind.Type));

    static Type? BaseOf(Type type)
    {
        if (type.IsSubclassOf(typeof(BaseAction)))
            return typeof(BaseAction);
        if (type.IsSubclassOf(typeof(BaseExpression)))
            return typeof(BaseExpression);
        if (type.IsSubclassOf(typeof(BaseExtension)))
            return typeof(BaseExtension);
        return null;
    }

    public object Make() => Activator.CreateInstance(Type)!;

    /// <summary>Returns all parameters of type <see cref="Value"/> in order, including the elements of lists.</summary>
    public IEnumerable<Value> ValuesOf(object attachment)
    {
        foreach (var field in Fields)
            if (field.GetValue(attachment) is Value value)
                yield return value;
            else if (field.GetValue(attachment) is Value[] list)
                foreach (var one in list)
                    yield return one;
    }

    /// <summary>Returns the parameter that is a list of values, or null.</summary>
    public Value[]? ListOf(object attachment) =>
        Fields.FirstOrDefault(static field => field.FieldType == typeof(Value[]))?.GetValue(attachment) as Value[];

    /// <summary>Replaces each value with the result of a function.</summary>
    public void ChangeValues(object attachment, Func<Value, Value> change)
    {
        foreach (var field in Fields)
            if (field.GetValue(attachment) is Value value)
                field.SetValue(attachment, change(value));
            else if (field.GetValue(attachment) is Value[] list)
                for (var i = 0; i < list.Length; i++)
                    list[i] = change(list[i]);
    }
}
