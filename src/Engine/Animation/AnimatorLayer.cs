namespace ZarnEngine;

/// <summary>States that animate a part of the body, on top of the previous layers. For example, the arms aim while the legs walk.</summary>
public sealed class AnimatorLayer(string name, params AnimatorState[] states)
{
    public string Name { get; } = name;

    /// <summary>The first one is the initial state.</summary>
    public AnimatorState[] States { get; } = states;

    /// <summary>Bones that the layer animates, with all their children. Empty for the whole body.</summary>
    public string[] Bones { get; init; } = [];

    /// <summary>Name of the parameter that fades the layer in. Null if the layer is always active.</summary>
    public string? Weight { get; init; }

    /// <summary>Transitions from every state.</summary>
    public List<AnimatorTransition> Transitions { get; } = [];

    public AnimatorState? Find(string state)
    {
        foreach (var one in States)
            if (one.Name == state)
                return one;
        return null;
    }

    /// <summary>Returns the layer's weight for each bone, or null for the whole body.</summary>
    public float[]? MaskOf(SkeletonShape shape)
    {
        if (Bones.Length == 0)
            return null;
        var mask = new float[shape.Count];
        for (var i = 0; i < mask.Length; i++)
            mask[i] = Array.IndexOf(Bones, shape.Names[i]) >= 0 || shape.Parents[i] >= 0 && mask[shape.Parents[i]] > 0f ? 1f : 0f;
        return mask;
    }
}
