using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Marks the directions from which the nearest police cars are coming, since most chase the player from behind. The nearer the car, the
/// stronger its mark. Cars that the player can see have none.
/// </summary>
public sealed class PoliceMarks : Component
{
    const int Most = 3;

    /// <summary>Distance, in meters, within which a police car is marked.</summary>
    const float Farthest = 70f;

    /// <summary>Distance, in meters, at which a mark reaches its full strength.</summary>
    const float Nearest = 10f;

    /// <summary>Angle from straight ahead, in degrees, within which the player sees a police car without a mark.</summary>
    const float InSight = 38f;

    /// <summary>Minimum angle between two marks, in degrees. Closer ones would cover each other.</summary>
    const float Apart = 30f;

    /// <summary>Distance of the camera behind the car, in meters.</summary>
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

    /// <summary>Returns the angle from straight ahead, in degrees.</summary>
    static float AngleTo(Vector3 way, Component own) =>
        Util.AngleBetween(Util.HorizontalAngle(own.Transform.Forward), Util.HorizontalAngle(way));

    public static PoliceMarks Add(Component page)
    {
        var area = Kit.Area(page, "Police around").Filling();
        return area.SceneObject.AddComponent<PoliceMarks>(p => p.Marks = [.. Enumerable.Range(0, Most).Select(_ => PoliceMark.Add(area))]);
    }
}
