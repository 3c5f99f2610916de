using System.Numerics;

namespace ZarnWorld;

/// <summary>A car's body and cabin in several levels of detail. Each level is made from a more detailed one.</summary>
sealed class SkinLevels
{
    /// <summary>Maximum number of triangles in half a car, without its wheels.</summary>
    const int MiddleBudget = 1050;

    const int FarBudget = 205;
    const int DistantBudget = 100;
    const int ShadowBudget = 165;

    readonly CarData data;
    readonly bool isOpen;
    readonly Skin middle;
    readonly Skin far;

    /// <summary>The closed tub below the windows.</summary>
    readonly Skin tub;

    public SkinLevels(CarSkins near)
    {
        data = near.Shape.Data;
        isOpen = data.Cabin is { IsOpen: true };
        tub = near.Body.Extract(t => (Finish)t.Finish == Finish.Interior);
        // The interior isn't visible behind dark windows.
        middle = near.Body.Extract(IsSeen);
        for (var i = 0; i < middle.Vertices.Count; i++)
            middle.Vertices[i] = middle.Vertices[i] with { IsFixed = false };
        if (near.Cabin is { } cabin)
            middle.Append(PrepareCabin(cabin.Extract(IsSeen)));
        middle.Mark(
            _ => true,
            t =>
                t with
                {
                    Finish = (Finish)t.Finish switch
                    {
                        Finish.PaintPlain => (byte)Finish.Paint,
                        Finish.GapSide => (byte)Finish.Gap,
                        _ => t.Finish,
                    },
                    Panel = t.Panel == (byte)Panel.Hood ? t.Panel : (byte)0,
                }
        );
        SkinReducer.Run(middle, MiddleBudget, seamWeight: 60f);
        far = Copy(middle, t => (Finish)t.Finish switch
            {
                Finish.Gap when IsNarrow(middle, t) => Finish.Paint,
                Finish.Gap or Finish.Grille => Finish.Trim,
                Finish.Trim when IsSeal(t) => Finish.Glass,
                var same => same,
            });
        // From this distance, the car isn't seen from below.
        far.Remove(t => (Finish)t.Finish == Finish.Underbody);
        far.Weld(0.004f);
        SkinReducer.Run(far, FarBudget);

        bool IsSeen(SkinTriangle t) => (Finish)t.Finish != Finish.Interior || isOpen;
    }

    /// <summary>
    /// Prepares the cabin for simplification, which opens gaps between it and the body. A skirt around the cabin closes them. An open car
    /// has no skirt. Its windshield is too thin to be moved inward, so it's thickened and stays in place.
    /// </summary>
    Skin PrepareCabin(Skin cabin)
    {
        const float SkirtDepth = 0.12f;
        const float PaneDepth = 0.03f;
        if (!isOpen)
        {
            bool IsFoot(int corner) => cabin.Vertices[corner].Chart.Y == 0f;
            cabin.Extrude(
                cabin.OpenEdges(_ => true).FindAll(e => IsFoot(e.From) && IsFoot(e.To)),
                v => v.Position - new Vector3(0f, SkirtDepth, 0f),
                new(0, 0, 0, (byte)Finish.Paint, 0, (byte)Zone.Inside)
            );
            return cabin;
        }
        var backs = cabin
            .Triangles.Where(t => t.Zone == (byte)Zone.Inside && (Finish)t.Finish == Finish.Glass)
            .SelectMany(t => new[] { t.A, t.B, t.C })
            .ToHashSet();
        for (var i = 0; i < cabin.Vertices.Count; i++)
        {
            var v = cabin.Vertices[i];
            cabin.Vertices[i] = v with { Position = backs.Contains(i) ? v.Position + v.Normal * PaneDepth : v.Position, IsFixed = true };
        }
        return cabin;
    }

    public Skin this[DetailLevel detail] =>
        detail switch
        {
            DetailLevel.Middle => Inset(Copy(middle, DistantFinish), 0.005f),
            DetailLevel.Far => Inset(Copy(far, DistantFinish), 0.02f),
            DetailLevel.Distant => Inset(Distant(), 0.04f),
            _ => Inset(Shadow(), 0.03f),
        };

    /// <summary>
    /// Returns the finish of a triangle in distant meshes. Windows of closed cars become dark and opaque, and glossy black parts use the
    /// same material.
    /// </summary>
    Finish DistantFinish(SkinTriangle t) =>
        (Finish)t.Finish is Finish.DecalDark or Finish.Carbon || t.Finish == (byte)Finish.Glass && !isOpen
            ? Finish.FarGlass
            : (Finish)t.Finish;

    Skin Distant()
    {
        var skin = Copy(far, t => DistantFinish(t) switch
            {
                Finish.TailLamp => Finish.BrakeLamp,
                Finish.Chrome or Finish.Indicator or Finish.ReverseLamp => Finish.Trim,
                var same => same,
            });
        SkinReducer.Run(skin, DistantBudget);
        return skin;
    }

    /// <summary>
    /// Builds the mesh that casts the shadow. Windows are left out, so that light reaches the tub. The underside is left out, too, because
    /// light never comes from below.
    /// </summary>
    Skin Shadow()
    {
        var skin = Copy(middle, t => (Finish)t.Finish is Finish.Glass or Finish.Underbody || IsSeal(t) ? Finish.Glass : Finish.Paint);
        skin.Remove(t => (Finish)t.Finish == Finish.Glass);
        if (!isOpen)
            skin.Append(tub);
        skin.Mark(_ => true, t => t with { Finish = (byte)Finish.Paint, Panel = 0 });
        skin.Weld(0.004f);
        SkinReducer.Run(skin, ShadowBudget);
        return skin;
    }

    bool IsSeal(SkinTriangle t) =>
        !isOpen && (Finish)t.Finish == Finish.Trim && t.Zone == (byte)Zone.Cabin && data.Cabin!.RoofFinish != Finish.Trim;

    static Skin Copy(Skin skin, Func<SkinTriangle, Finish> finishOf)
    {
        var copy = skin.Extract(_ => true);
        copy.Mark(_ => true, t => t with { Finish = (byte)finishOf(t) });
        return copy;
    }

    /// <summary>
    /// Moves the surface inward. Otherwise, it would cover or shade decals and fitted parts, which are shaped for the detailed body.
    /// </summary>
    static Skin Inset(Skin skin, float depth)
    {
        var outside = skin.Vertices.ToArray();
        // On a crisp edge, the vertices of both sides move in the same direction.
        var directions = new Dictionary<Vector3, Vector3>();
        foreach (var v in outside)
            directions[v.Position] = directions.GetValueOrDefault(v.Position) + v.Normal;
        for (var i = 0; i < outside.Length; i++)
        {
            var v = outside[i];
            var direction = v.Position.X < 1e-5f ? directions[v.Position] with { X = 0f } : directions[v.Position];
            if (!v.IsFixed && direction.LengthSquared() > 0.1f)
                skin.Vertices[i] = v with { Position = v.Position - Vector3.Normalize(direction) * depth };
        }
        // Parts that are too narrow for this keep their shape.
        for (var pass = 0; pass < 3; pass++)
            foreach (var t in skin.Triangles)
                if (skin.IsFlipped(t))
                {
                    skin.Vertices[t.A] = outside[t.A];
                    skin.Vertices[t.B] = outside[t.B];
                    skin.Vertices[t.C] = outside[t.C];
                }
        for (var i = 0; i < skin.Triangles.Count; i++)
            if (skin.IsFlipped(skin.Triangles[i]))
                skin.Flatten(i);
        return skin;
    }

    /// <summary>Whether the triangle belongs to a gap between panels, not to an opening.</summary>
    static bool IsNarrow(Skin skin, SkinTriangle t)
    {
        const float Narrow = 0.04f;
        var (a, b, c) = (skin.Vertices[t.A].Position, skin.Vertices[t.B].Position, skin.Vertices[t.C].Position);
        var longest = MathF.Max(Vector3.Distance(a, b), MathF.Max(Vector3.Distance(b, c), Vector3.Distance(c, a)));
        return Vector3.Cross(b - a, c - a).Length() / longest < Narrow;
    }
}
