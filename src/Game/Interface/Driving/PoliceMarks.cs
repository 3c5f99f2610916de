using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Marks the directions from which nearby police cars are coming, since most chase the player from behind. The nearer the car, the stronger
/// its mark. Cars that the player can see have none.
/// </summary>
public sealed class PoliceMarks : Component
{
    const int MaxMarks = 3;

    /// <summary>Distance, in meters, within which a police car is marked.</summary>
    const float MaxDistance = 70f;

    /// <summary>Distance, in meters, at which a mark reaches its full strength.</summary>
    const float FullStrengthDistance = 10f;

    /// <summary>Angle from straight ahead, in degrees, within which a police car needs no mark, because the player can see it.</summary>
    const float InSight = 38f;

    /// <summary>Minimum angle between two marks, in degrees. Closer ones would cover each other.</summary>
    const float MinAngle = 30f;

    /// <summary>Distance of the camera behind the car, in meters.</summary>
    const float EyeBehind = 6f;

    [Authored]
    public PoliceMark[] Marks = [];

    [Runtime]
    readonly (float Angle, float Meters)[] shown = new (float, float)[MaxMarks];

    protected override void OnLateFrame()
    {
        var count = 0;
        if (Chase.Car is { } own && Chase.Current is { } chase && StoryModeManager.Instance is { IsDestroyed: false, IsOver: false })
            foreach (var police in chase.policeCars)
            {
                if (!police)
                    continue;
                var offset = (police.Transform.Position - own.Transform.Position) with { Y = 0f };
                if (
                    offset.Length() is var distance && distance > MaxDistance
                    || MathF.Abs(AngleTo(offset + EyeBehind * own.Transform.Forward, own)) < InSight
                )
                    continue;
                var angle = AngleTo(offset, own);
                var index = 0;
                while (index < count && MathF.Abs(Util.AngleBetween(shown[index].Angle, angle)) > MinAngle)
                    index++;
                if (index == MaxMarks || index < count && shown[index].Meters < distance)
                    continue;
                shown[index] = (angle, distance);
                count = Math.Max(count, index + 1);
            }
        for (var i = 0; i < MaxMarks; i++)
        {
            if (Marks[i].SceneObject.ActiveSelf != i < count)
                Marks[i].SceneObject.SetActive(i < count);
            if (i < count)
                Marks[i]
                    .Show(
                        shown[i].Angle * MathF.PI / 180f,
                        Math.Clamp((MaxDistance - shown[i].Meters) / (MaxDistance - FullStrengthDistance), 0f, 1f)
                    );
        }
    }

    /// <summary>Returns the angle from straight ahead, in degrees.</summary>
    static float AngleTo(Vector3 offset, Component own) =>
        Util.AngleBetween(Util.HorizontalAngle(own.Transform.Forward), Util.HorizontalAngle(offset));

    public static PoliceMarks Add(Component page)
    {
        var area = Kit.Area(page, "Police around").Filling();
        return area.SceneObject.AddComponent<PoliceMarks>(p =>
            p.Marks = [.. Enumerable.Range(0, MaxMarks).Select(_ => PoliceMark.Add(area))]
        );
    }
}
