using System.Text;
using ZarnCharacter.Graph;

namespace ZarnTrials;

/// <summary>
/// Describes what a character's graph does: the node of each layer, the edges just taken, and what the character knows about the target.
/// </summary>
sealed class GraphReadout(AIController mind)
{
    /// <summary>Fraction of an edge's highlight that remains after each reading.</summary>
    const float Fading = 0.93f;

    /// <summary>Highlight below which an edge is no longer listed.</summary>
    const float MinHighlight = 0.1f;

    public string Read()
    {
        if (mind.State.Brain is not { } brain)
            return "No graph";
        var text = new StringBuilder();
        for (var i = 0; i < brain.Layers.Length; i++)
            text.Append($"{brain.Layers[i].Name}: {brain.GetAction(mind.State.GetCurrentNode(i))?.Name ?? "-"}\n");
        text.Append("→ ");
        foreach (
            var edge in brain
                .NodeTriggers.Values.Where(static edge => edge.EditorDebugValue > MinHighlight)
                .OrderByDescending(static edge => edge.EditorDebugValue)
                .Take(4)
                .ToArray()
        )
            text.Append($"{edge.Name}  ");
        foreach (var edge in brain.NodeTriggers.Values)
            edge.EditorDebugValue *= Fading;
        string? value;
        if (mind.State.Target is null)
            value = "Knows of nobody";
        else if (mind.State.IsTargetVisible)
            value = $"Sees him for {mind.State.TargetVisibleTime:0.0} s";
        else
            value = $"Lost him {mind.State.TargetInvisibleTime:0.0} s ago{(mind.State.WasTargetLastSeenNearCover ? " near a cover" : "")}";
        text.Append('\n').Append(value);
        return text.ToString();
    }
}
