using System.Numerics;

namespace ZarnWorld;

/// <summary>Cuts windows into the cabin.</summary>
public static class CabinCuts
{
    const float Bottom = 0.07f;
    const float Top = 0.87f;
    const float Seal = 0.022f;
    public const float LiningThickness = 0.022f;

    public static void CutWindows(Skin skin, CabinData cabin)
    {
        var (a, footPost, roofPost) = (cabin.Posts[0], cabin.Posts[1], cabin.Posts[2]);
        Window([new(-1f, Bottom * 0.5f), new(0.97f - a, Bottom * 0.5f), new(0.93f - a, Top + 0.03f), new(-1f, Top + 0.03f)]);
        Window([new(1f + a, Bottom), new(2f - footPost, Bottom), new(2f - roofPost, Top), new(1f + a, Top)]);
        Window([new(2.10f, Bottom * 2f), new(4f, Bottom * 2f), new(4f, Top + 0.03f), new(2.12f, Top + 0.03f)]);
        if (cabin.RoofFinish != Finish.Paint)
        {
            skin.Cut(
                t => t.Finish == (byte)Finish.Paint && t.Zone == (byte)Zone.Cabin,
                v => Top + 0.045f - v.Chart.Y,
                t => t with { Finish = (byte)cabin.RoofFinish }
            );
            skin.Mark(t => t.Zone == (byte)Zone.Roof, t => t with { Finish = (byte)cabin.RoofFinish });
        }
        if (cabin.IsOpen)
            RemoveRoof(skin);
        var thickness = cabin.IsOpen ? 0.015f : LiningThickness;
        if (cabin.IsOpen)
            skin.Extrude(
                skin.OpenEdges(_ => true),
                v => v.Position - v.Normal * thickness,
                new(0, 0, 0, (byte)Finish.Trim, 0, (byte)Zone.Inside)
            );
        skin.AddLining(
            t => t.Zone != (byte)Zone.Inside && t.Finish != (byte)Finish.Glass && (cabin.IsOpen || t.Finish != (byte)Finish.Trim),
            thickness,
            t => t with { Finish = (byte)Finish.Interior, Zone = (byte)Zone.Inside }
        );
        if (cabin.IsOpen)
            skin.AddLining(t => t.Finish == (byte)Finish.Glass, 0.006f, t => t with { Zone = (byte)Zone.Inside });
        foreach (var z in cabin.MiddlePosts)
            BodyCuts.Gap(
                skin,
                t => t.Finish == (byte)Finish.Glass && skin.Vertices[t.A].Chart.X is > 1f and < 2f,
                v => v.Position.Z - z,
                0.03f,
                Finish.Trim
            );

        // Cuts a window with a dark seal around its pane.
        void Window(Vector2[] outline)
        {
            skin.CutOutline(t => t.Zone == (byte)Zone.Cabin, v => v.Chart, outline, t => t with { Finish = (byte)Finish.Trim });
            var middle = outline.Aggregate(Vector2.Zero, (sum, p) => sum + p) / outline.Length;
            var pane = outline
                .Select(p => p - new Vector2(MathF.Sign(p.X - middle.X) * Seal, MathF.Sign(p.Y - middle.Y) * Seal * 1.3f))
                .ToArray();
            skin.CutOutline(t => t.Finish == (byte)Finish.Trim, v => v.Chart, pane, t => t with { Finish = (byte)Finish.Glass });
        }
    }

    /// <summary>Removes everything but the windshield and its frame.</summary>
    static void RemoveRoof(Skin skin)
    {
        const float BehindPost = 1.035f;
        skin.Cut(t => t.Zone == (byte)Zone.Cabin, v => BehindPost - v.Chart.X, t => t with { Panel = byte.MaxValue });
        skin.Remove(t => t.Panel == byte.MaxValue || t.Zone == (byte)Zone.Roof);
    }

    /// <summary>Makes the front side window and its frame a part of the door.</summary>
    public static void CutDoor(Skin skin, CabinData cabin, float[] door)
    {
        const float UnderRoof = 0.93f;
        var front = 1f + cabin.Posts[0] * 0.5f;
        bool IsSide(SkinTriangle t) => t.Zone is (byte)Zone.Cabin or (byte)Zone.Inside && skin.Vertices[t.A].Chart.X is > 0.9f and < 2.1f;
        skin.Cut(
            IsSide,
            v => MathF.Max(MathF.Max(door[1] - v.Position.Z, (front - v.Chart.X) * 2f), v.Chart.Y - UnderRoof),
            t => t with { Panel = (byte)Panel.Door }
        );
    }
}
