using System.Reflection;

namespace ZarnCharacter.Graph;

/// <summary>A class of actions, expressions or extensions: its name in files, and its parameters in the order in which they are
/// written.</summary>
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
        // Without sorting, their order isn't certain.
        Fields = [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).OrderBy(static field => field.MetadataToken)];
        Fresh = Make();
    }

    public Type Type { get; }
    public string Name { get; }
    public IReadOnlyList<FieldInfo> Fields { get; }

    /// <summary>One with all its defaults, never to be changed.</summary>
    public object Fresh { get; }

    public static IEnumerable<AttachmentKind> All => all.Values;

    public static AttachmentKind Of(object attachment) => all[attachment.GetType()];

    /// <summary>Null for a name that no class has any more.</summary>
    public static AttachmentKind? Find<TBase>(string name) =>
        all.Values.FirstOrDefault(kind => kind.Name == name && typeof(TBase).IsAssignableFrom(kind.Type));

    static Type? BaseOf(Type type) =>
        type.IsSubclassOf(typeof(BaseAction)) ? typeof(BaseAction)
        : type.IsSubclassOf(typeof(BaseExpression)) ? typeof(BaseExpression)
        : type.IsSubclassOf(typeof(BaseExtension)) ? typeof(BaseExtension)
        : null;

    public object Make() => Activator.CreateInstance(Type)!;

    /// <summary>Single values and those of lists, in the order of the parameters.</summary>
    public IEnumerable<Value> ValuesOf(object attachment)
    {
        foreach (var field in Fields)
            if (field.GetValue(attachment) is Value value)
                yield return value;
            else if (field.GetValue(attachment) is Value[] list)
                foreach (var one in list)
                    yield return one;
    }

    /// <summary>The list of values among its parameters, if it has one.</summary>
    public Value[]? ListOf(object attachment) =>
        Fields.FirstOrDefault(static field => field.FieldType == typeof(Value[]))?.GetValue(attachment) as Value[];

    /// <summary>Gives each value what the function makes of it.</summary>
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
