using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>An item in a layer, with the action, expression, or extension attached to it.</summary>
public abstract class LayerNode
{
    /// <summary>The container that the node is in; 0 for the layer itself. For an extension, its action node.</summary>
    public int Parent;

    /// <summary>Position in the editor.</summary>
    public Vector2 EditorPosition;

    public object? Attachment { get; protected internal set; }

    /// <summary>Data of an unknown class, kept so that it can be written back to the file.</summary>
    internal JsonObject? Unknown;

    public AttachmentKind? Kind => Attachment is null ? null : AttachmentKind.Of(Attachment);

    /// <summary>
    /// Returns the value of a parameter, or an empty value if the index is out of range. Each element of a list has its own index.
    /// </summary>
    public Value GetValue(int index) => Kind?.ValuesOf(Attachment!).ElementAtOrDefault(index) ?? default;

    /// <summary>Sets a parameter's value by its index. Does nothing if it's out of range.</summary>
    public void SetValue(int index, Value value)
    {
        var at = 0;
        Kind?.ChangeValues(Attachment!, one => at++ == index ? value : one);
    }

    public virtual bool IsUsingVariable(int id) =>
        Kind is { } kind
        && (
            kind.ValuesOf(Attachment!).Any(value => value.ID == id)
            || kind.Fields.Any(field => field.GetValue(Attachment) is VariableReference reference && reference.ID == id)
        );

    /// <summary>Removes all references to an item.</summary>
    public virtual void ClearValue(int id)
    {
        if (Kind is not { } kind)
            return;
        kind.ChangeValues(Attachment!, value => Clear(value, id));
        foreach (var field in kind.Fields)
            if (field.GetValue(Attachment) is VariableReference variable && variable.ID == id)
                field.SetValue(Attachment, default(VariableReference));
            else if (field.GetValue(Attachment) is TriggerReference trigger && trigger.ID == id)
                field.SetValue(Attachment, default(TriggerReference));
    }

    internal static Value Clear(Value value, int id)
    {
        if (value.ID == id)
            value.ID = 0;
        for (var i = 0; i < value.Array?.Length; i++)
            value.Array[i] = Clear(value.Array[i], id);
        return value;
    }
}
