using System.Reflection;

namespace ZarnCharacter.Graph;

/// <summary>What a character does in addition to a node's action, while the node is running.</summary>
public abstract class BaseExtension
{
    const string Ending = "Extension";

    protected BaseExtension() => (Class, Name) = (GetClass(GetType()), GetName(GetType()));

    public ExtensionClass Class { get; }
    public string Name { get; }

    public static ExtensionClass GetClass(Type type) => type.GetCustomAttribute<ExtensionAttribute>()?.Class ?? ExtensionClass.Move;

    public static string GetName(Type type) =>
        type.Name.Length > Ending.Length && type.Name.EndsWith(Ending, StringComparison.Ordinal) ? type.Name[..^Ending.Length] : type.Name;

    public virtual void Begin(State state, int layer, ref ExtensionState values) { }

    public virtual void Update(State state, int layer, ref ExtensionState values) { }

    public virtual void End(State state, int layer, ref ExtensionState values) { }
}
