using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>Something with a place in a layer, and what is attached to it: an action, an expression, an extension.</summary>
public abstract class LayerNode
{
    /// <summary>The container that it lies in; 0 is the layer itself. An extension's is its action node.</summary>
    public int Parent;

    /// <summary>For whoever draws the graph.</summary>
    public Vector2 EditorPosition;

    public object? Attachment { get; protected internal set; }

    /// <summary>What a file says about a class that is unknown here: it is kept and written back.</summary>
    internal JsonObject? Unknown;

    public AttachmentKind? Kind => Attachment is null ? null : AttachmentKind.Of(Attachment);

    /// <summary>By number, through all its parameters, lists' elements among them; past the end a zero.</summary>
    public Value GetValue(int index) => Kind?.ValuesOf(Attachment!).ElementAtOrDefault(index) ?? default;

    /// <summary>Past the end nothing is written.</summary>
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

    /// <summary>Lets go of everything that refers to an item.</summary>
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
