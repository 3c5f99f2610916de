using System.Numerics;

namespace ZarnWorld;

/// <summary>Striped barriers from curb to curb, each with a lamp. No car gets through.</summary>
public static class StreetClosure
{
    const float Length = 2.2f;
    const float Height = 1.05f;
    const float Gap = 0.35f;
    static readonly Color Red = new(0.84f, 0.13f, 0.1f);
    static readonly Color White = new(0.93f, 0.93f, 0.9f);
    static readonly Color Steel = new(0.36f, 0.38f, 0.4f);
    static readonly Color Amber = new(1f, 0.6f, 0.12f);
    static readonly Lazy<SceneryModel> trestle = new(MakeTrestle);

    /// <summary>Closes the nearest street.</summary>
    public static SceneObject Place(Transform parent, Vector2 position)
    {
        var spot = CityPlan.Streets.Nearest(position) ?? throw new ArgumentException("There is no street to close.", nameof(position));
        var row = new SceneObject("Street closure", parent);
        var count = (int)(CityPlan.Streets.Streets[spot.Street].Kind.Width / (Length + Gap));
        var heading = MathF.Atan2(spot.Direction.X, spot.Direction.Y) * 180f / MathF.PI;
        for (var i = 0; i < count; i++)
        {
            var at = spot.Place + StreetNet.LeftOf(spot.Direction) * ((i - (count - 1) / 2f) * (Length + Gap));
            var made = trestle.Value.Place(row.Transform, CityLand.On(at), heading);
            // Not static, because the barriers disappear when the street opens.
            foreach (var look in made.GetComponentsInChildren<MeshRenderer>())
                look.IsStatic = false;
        }
        return row;
    }

    static SceneryModel MakeTrestle()
    {
        const int stripes = 6;
        var builder = new MeshBuilder("Paint");
        foreach (var up in (float[])[0.5f, Height - 0.13f])
            for (var i = 0; i < stripes; i++)
            {
                builder.Color = i % 2 == 0 ? Red : White;
                builder.Box(new((i + 0.5f) / stripes * Length - Length / 2f, up, 0f), new(Length / stripes, 0.24f, 0.04f));
            }
        builder.Color = Steel;
        foreach (var side in (float[])[-1f, 1f])
        foreach (var foot in (float[])[-0.28f, 0.28f])
            builder.Rod(new(side * 0.85f, 0f, foot), new(side * 0.85f, Height, foot * 0.12f), 0.03f, 0.03f);
        builder.Slot("Warm glow").Color = Amber;
        builder.Box(new(0f, Height + 0.11f, 0f), new(0.17f, 0.2f, 0.1f));
        return SceneryModel.From("Trestle", builder, new(new(0f, Height / 2f, 0f), new(Length, Height, 0.5f)));
    }
}
