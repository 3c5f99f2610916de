using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A camera that follows a character, instead of the player's own camera. O turns it on, and then switches between its views.
/// </summary>
[CallOrder(100)]
sealed class Onlooker : Component
{
    /// <summary>Yaw of the camera relative to the character's front, in degrees: right, behind, at an angle, left, front.</summary>
    static readonly float[] views = [90f, 180f, 40f, -90f, 0f];

    const float Distance = 4.4f;
    const float Eyes = 1.25f;
    const float Middle = 0.92f;
    const float FieldOfView = 30f;

    /// <summary>Rate at which the camera follows the character's turns, per second.</summary>
    const float TurnRate = 2.5f;

    /// <summary>Returns the character to look at, or null while there is none.</summary>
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
            // Hide the player, and turn off the player's camera.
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
