namespace ZarnWorld;

/// <summary>Something that a body wears: clothes, hair, a mask.</summary>
public sealed class Garment : Component
{
    [Runtime]
    Body? wearer;

    public string ItemId { get; set; } = "";
    public BodyPart Covers { get; set; }

    /// <summary>Hides what it covers of that body, as long as it is worn; its meshes are bound to the bones already.</summary>
    public void WearOn(Body body)
    {
        if (wearer)
            wearer.TakeOff(this);
        wearer = body;
        foreach (var renderer in GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
        {
            renderer.DetailOf = body.Transform;
            body.SetDistances(renderer);
        }
        if (IsActiveAndEnabled)
            body.PutOn(this);
    }

    protected override void OnEnabled() => wearer.Alive()?.PutOn(this);

    protected override void OnDisabled() => wearer.Alive()?.TakeOff(this);
}
