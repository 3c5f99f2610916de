using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Police that chase the driver are mostly behind him, where he doesn't look: around his car stands a mark on the side from which each
/// of the nearest comes, the stronger the nearer it is. What he sees himself has none.
/// </summary>
public sealed class PoliceMarks : Component
{
    const int Most = 3;

    /// <summary>Metres from which one shows, and at which it is as strong as it gets.</summary>
    const float Farthest = 70f,
        Nearest = 10f;

    /// <summary>Degrees from straight ahead up to which he sees them, and between two marks: nearer ones would cover each other.</summary>
    const float InSight = 38f,
        Apart = 30f;

    /// <summary>Metres that he looks from behind his car.</summary>
    const float EyeBehind = 6f;

    [Authored]
    public PoliceMark[] Marks = [];

    [Runtime]
    readonly (float Angle, float Metres)[] shown = new (float, float)[Most];

    protected override void OnLateFrame()
    {
        var count = 0;
        if (Chase.Car is { } own && Chase.Current is { } chase && StoryModeManager.Instance is { IsDestroyed: false, IsOver: false })
            foreach (var police in chase.policeCars)
            {
                if (!police)
                    continue;
                var way = (police.Transform.Position - own.Transform.Position) with { Y = 0f };
                if (
                    way.Length() is var metres && metres > Farthest
                    || MathF.Abs(AngleTo(way + EyeBehind * own.Transform.Forward, own)) < InSight
                )
                    continue;
                var angle = AngleTo(way, own);
                var place = 0;
                while (place < count && MathF.Abs(Util.AngleBetween(shown[place].Angle, angle)) > Apart)
                    place++;
                if (place == Most || place < count && shown[place].Metres < metres)
                    continue;
                shown[place] = (angle, metres);
                count = Math.Max(count, place + 1);
            }
        for (var i = 0; i < Most; i++)
        {
            if (Marks[i].SceneObject.ActiveSelf != i < count)
                Marks[i].SceneObject.SetActive(i < count);
            if (i < count)
                Marks[i].Show(shown[i].Angle * MathF.PI / 180f, Math.Clamp((Farthest - shown[i].Metres) / (Farthest - Nearest), 0f, 1f));
        }
    }

    /// <summary>Degrees from straight ahead.</summary>
    static float AngleTo(Vector3 way, Component own) =>
        Util.AngleBetween(Util.HorizontalAngle(own.Transform.Forward), Util.HorizontalAngle(way));

    public static PoliceMarks Add(Component page)
    {
        var area = Kit.Area(page, "Police around").Filling();
        return area.SceneObject.AddComponent<PoliceMarks>(p => p.Marks = [.. Enumerable.Range(0, Most).Select(_ => PoliceMark.Add(area))]);
    }
}
