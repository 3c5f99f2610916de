namespace ZarnWorld;

/// <summary>Gives each copy of a figure its skin color and clothes.</summary>
public sealed class DressedAs : Component
{
    [Authored]
    public DriverLook Look = null!;

    protected override void OnStart()
    {
        if (GetComponentInChildren<Body>(includeInactive: true) is not { } body)
            return;
        body.Skin.Color = Look.Skin;
        Dressing.PutOn(body, [.. Look.Clothes]);
    }
}
