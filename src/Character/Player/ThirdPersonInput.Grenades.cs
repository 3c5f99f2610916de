using System.Numerics;

namespace ZarnCharacter;

/// <summary>Held, the key shows where a grenade would go; let go, it throws.</summary>
public sealed partial class ThirdPersonInput
{
    const int MostPoints = 96;

    /// <summary>Shows the way, and how far it will reach.</summary>
    [Authored(Optional = true)]
    public LineRenderer? PathPreview;

    [Authored(Optional = true)]
    public SceneObject? ExplosionPreview;

    [Runtime]
    readonly Vector3[] path = new Vector3[MostPoints];

    [Runtime]
    int pathLength;

    bool IsHoldingGrenade => motor && motor.HasGrenadeInHand;

    void AimGrenade(CharacterMotor motor, ThirdPersonCamera camera, in Hands hands)
    {
        if (!IsHoldingGrenade)
        {
            motor.InputTakeGrenade();
            return;
        }
        motor.InputFaceAngle(camera.Yaw);
        var settings = motor.Grenade;
        pathLength = GrenadePath.Calculate(
            path,
            GrenadePath.Origin(motor, camera.Yaw),
            LookTarget,
            settings.MaxVelocity,
            settings.Gravity,
            settings.Step
        );
        if (hands.ThrowsGrenade)
        {
            ShowPreview();
            return;
        }
        HidePreview();
        motor.InputThrowGrenade(path.AsSpan(0, pathLength), settings.Step);
    }

    /// <summary>Nobody's thumb is on it any more: it isn't thrown by that.</summary>
    void PutGrenadeAway()
    {
        motor.Alive()?.InputCancelGrenade();
        HidePreview();
    }

    void ShowPreview()
    {
        if (pathLength < 2)
            return;
        if (PathPreview)
        {
            PathPreview.SceneObject.SetActive(true);
            PathPreview.Points.Clear();
            for (var i = 0; i < pathLength; i++)
                PathPreview.Points.Add(path[i]);
        }
        if (!ExplosionPreview)
            return;
        ExplosionPreview.SetActive(true);
        ExplosionPreview.Transform.Position = path[pathLength - 1];
    }

    void HidePreview()
    {
        PathPreview.Alive()?.SceneObject.SetActive(false);
        ExplosionPreview.Alive()?.SetActive(false);
    }
}
