using System.Numerics;

namespace ZarnTrials;

/// <summary>A camera that goes along beside somebody: O looks at him from the next side, in place of the player's own camera.</summary>
[CallOrder(100)]
sealed class Onlooker : Component
{
    /// <summary>Degrees to the right of his front: both sides, from behind, slanting, from the front.</summary>
    static readonly float[] views = [90f, 180f, 40f, -90f, 0f];
    const float Distance = 4.4f,
        Eyes = 1.25f,
        Middle = 0.92f,
        FieldOfView = 30f;

    /// <summary>How soon it has gone round with him.</summary>
    const float TurnRate = 2.5f;

    /// <summary>Null while there is nobody to look at.</summary>
    [Authored]
    public Func<Transform?> Find = null!;

    [Runtime]
    int view = -1;

    [Runtime]
    float heading;

    [Runtime]
    Transform? eye;

    protected override void OnLateFrame()
    {
        if (Game.Current.Input[Key.O].WentDown)
            view = (view + 1) % views.Length;
        if (view < 0 || Find() is not { } seen)
            return;
        if (!eye)
        {
            // The player makes room, and so does his picture.
            Characters.MainPlayer.Motor.Alive()?.SceneObject.SetActive(false);
            Camera.Main?.SceneObject.SetActive(false);
            eye = new SceneObject("Onlooker's eye") { Tag = "MainCamera" }.Transform;
            eye.SceneObject.AddComponent<Camera>(static c => (c.Near, c.FieldOfView) = (0.1f, FieldOfView));
        }
        heading += Util.AngleBetween(heading, Util.HorizontalAngle(seen.Forward)) * (1f - MathF.Exp(-TurnRate * Time.Delta));
        eye.Position = seen.Position + Util.HorizontalVector(heading + views[view]) * Distance + Eyes * Vector3.UnitY;
        eye.LookAt(seen.Position + Middle * Vector3.UnitY);
    }
}
