namespace Rigwork.Core;

/// <summary>
/// A camera that is fixed to the car. It feels speed, nitrous and blows with the one that follows the car; a driver's also turns its
/// head and has mirrors.
/// </summary>
[CallOrder(55)] // The follower has worked out what there is to feel.
public sealed class MountedCamera : ToolkitBehaviour
{
    /// <summary>Share of what the follower's camera gives way: that hangs in the air, this one is bolted to the car.</summary>
    const float Trembling = 0.3f,
        Giving = 0.06f;

    /// <summary>Degrees that the view widens: at full speed, and with a nitrous boost of 1.</summary>
    const float WiderBySpeed = 9f,
        WiderByNitrous = 12f;

    /// <summary>Degrees from the level that a driver looks up or down, and to the side by keys.</summary>
    const float MostNod = 30f,
        ToTheSide = 80f;

    /// <summary>Metres to the right: who looks back does so over his shoulder, between the seats.</summary>
    const float Lean = 0.34f;

    /// <summary>In its parent's frame, and degrees.</summary>
    public Vector3 place,
        angles;
    public float fieldOfView = 60f;

    /// <summary>Degrees to either side; 0 is a camera that nobody turns.</summary>
    public float mostTurn;

    /// <summary>Share of the speed's streaks: from inside, the car itself doesn't stream past.</summary>
    public float streaks = 1f;

    /// <summary>Seen by this camera alone.</summary>
    public SceneObject? mirrors;

    [Runtime]
    Camera? view;

    [Runtime]
    PictureEffects? effects;

    /// <summary>Degrees that the head is turned by keys.</summary>
    [Runtime]
    float keysTurn;

    protected override void OnEnabled()
    {
        (view, effects, keysTurn) = (GetComponent<Camera>(), GetComponent<PictureEffects>(), 0f);
        if (mirrors)
            mirrors.SetActive(true);
    }

    protected override void OnDisabled()
    {
        if (mirrors)
            mirrors.SetActive(false);
    }

    protected override void OnLateFrame()
    {
        if (Follower is not { } follower || !view)
            return;
        Transform.LocalPosition = place + new Vector3(follower.Trembling * Trembling + follower.Blow * Giving, 0f);
        if (mostTurn > 0f)
            LookAround(follower);
        view.FieldOfView = fieldOfView + WiderBySpeed * follower.SpeedFelt + WiderByNitrous * follower.NitrousFelt;
        if (!effects || !follower.speedBlur)
            return;
        var (own, shared) = (effects, follower.speedBlur);
        // The streaks run from the middle: only who looks elsewhere sees fewer.
        (own.Enabled, own.SpeedBlur) = (shared.Enabled, (mostTurn > 0f ? shared.SpeedBlur : follower.SpeedFelt) * streaks);
        (own.LensDistortion, own.ChromaticAberration) = (shared.LensDistortion, shared.ChromaticAberration);
    }

    void LookAround(VehicleFollower follower)
    {
        var wanted = follower.KeysView.Y > 0.5f ? mostTurn : -follower.KeysView.X * ToTheSide;
        keysTurn = Utility.Lerp(keysTurn, wanted, Time.Delta * follower.rotationDamping);
        var turn = Utility.Limit(keysTurn + follower.PointerTurn.X, -mostTurn, mostTurn);
        var nod = Utility.Limit(follower.PointerTurn.Y, -MostNod, MostNod);
        Transform.LocalRotation = Rotations.FromEuler(angles.X + nod, angles.Y + turn, angles.Z);
        Transform.LocalPosition += Vector3.UnitX * (Lean * Utility.InverseLerp(ToTheSide, mostTurn, turn));
    }
}
