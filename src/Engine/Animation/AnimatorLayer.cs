namespace ZarnEngine;

/// <summary>States that move a part of the body, over what the layers before it do: legs walk, arms aim.</summary>
public sealed class AnimatorLayer(string name, params AnimatorState[] states)
{
    public string Name { get; } = name;

    /// <summary>The first one is where it begins.</summary>
    public AnimatorState[] States { get; } = states;

    /// <summary>Those bones and all below them; none for the whole body.</summary>
    public string[] Bones { get; init; } = [];

    /// <summary>The parameter that fades the layer in; none for always.</summary>
    public string? Weight { get; init; }

    /// <summary>Open from every state.</summary>
    public List<AnimatorTransition> Transitions { get; } = [];

    public AnimatorState? Find(string state)
    {
        foreach (var one in States)
            if (one.Name == state)
                return one;
        return null;
    }

    /// <summary>How much of each bone belongs to the layer; null for all of them.</summary>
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
