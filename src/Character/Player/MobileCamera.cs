using System.Numerics;

namespace ZarnCharacter;

/// <summary>Looks down on a player who is driven by touch: fingers on the glass never turn it, and he sees who comes from all
/// sides.</summary>
public sealed class MobileCamera : CharacterCamera
{
    public static MobileCamera? Instance;

    /// <summary>Metres from the player: while nobody threatens him, and with an enemy beside him.</summary>
    public Vector3 CalmOffset = new(-3f, 9f, -3f),
        DangerOffset = new(-4f, 14f, -4f);

    /// <summary>How soon it takes another offset, a second.</summary>
    public float OffsetSpeed = 0.4f;

    /// <summary>Metres: nearer is all danger, farther none.</summary>
    public float NearestEnemy = 5f,
        FarthestEnemy = 10f;
    public float FieldOfView = 45f;

    /// <summary>Metres over his soles that it looks at.</summary>
    const float Chest = 1.2f;

    /// <summary>Metres of a shot's kick, and seconds until it is still again.</summary>
    const float Kick = 0.03f,
        KickSeconds = 0.12f;
    const float LensSpeed = 6f;

    /// <summary>Metres from his chest towards the lens where the picture begins; less before a wall, but never so little that his head
    /// is cut off.</summary>
    const float Room = 3f,
        LeastRoom = 0.7f;

    /// <summary>Metres before a wall.</summary>
    const float BeforeWall = 0.05f;

    [Runtime]
    Camera? lens;

    [Runtime]
    int placedFrame = -1;

    [Runtime]
    Vector3 offset;

    [Runtime]
    float kickLeft,
        kickStrength;

    /// <summary>The nearest that the lens shows as others use it.</summary>
    [Runtime]
    float usualNear;

    /// <summary>Along the ground, as the player sees it on the screen.</summary>
    public Vector3 Forward => Vector3.Normalize(-CalmOffset with { Y = 0f });
    public Vector3 Right => new(Forward.Z, 0f, -Forward.X);

    protected override void OnCreated()
    {
        Instance = this;
        lens = GetComponent<Camera>();
        if (lens)
            usualNear = lens.Near;
    }

    protected override void OnEnabled() => offset = CalmOffset;

    protected override void OnDisabled()
    {
        if (lens)
            lens.Near = usualNear;
    }

    public override void UpdateForCharacterMotor() => Place();

    protected override void OnLateFrame() => Place();

    void Place()
    {
        if (Target is not { } player)
            return;
        // Once it follows what has moved, once it is there for him who doesn't.
        var delta = placedFrame == Time.Frame ? 0f : Time.Delta;
        placedFrame = Time.Frame;
        offset = Vector3.Lerp(offset, Vector3.Lerp(CalmOffset, DangerOffset, DangerAround(player)), MathF.Min(OffsetSpeed * delta, 1f));
        var middle = player.Transform.Position + Chest * Vector3.UnitY;
        Transform.Position = middle + offset + Shaken(delta);
        Transform.LookAt(middle);
        if (!lens)
            return;
        lens.FieldOfView += (FieldOfView - lens.FieldOfView) * MathF.Min(LensSpeed * delta, 1f);
        lens.Near = MathF.Max(Vector3.Distance(Transform.Position, middle) - RoomAbove(middle), usualNear);
    }

    /// <summary>It hangs among upper floors, crowns and lamps: what is between him and the lens isn't drawn.</summary>
    float RoomAbove(Vector3 chest) =>
        Physics.Raycast(chest, Transform.Position - chest, out var wall, Room, AIUtil.Geometry)
            ? MathF.Max(wall.Distance - BeforeWall, LeastRoom)
            : Room;

    /// <summary>0 to 1.</summary>
    float DangerAround(CharacterMotor player)
    {
        var nearest = FarthestEnemy;
        for (var i = 0; i < Characters.Count; i++)
            if (
                Characters.Get(i) is { Motor: { IsDestroyed: false, IsAlive: true } other, Actor: { } actor }
                && other != player
                && !actor.TakesNoPart
                && actor.Side != player.GetComponent<BaseActor>()?.Side
            )
                nearest = MathF.Min(nearest, Vector3.Distance(other.Transform.Position, player.Transform.Position));
        return Math.Clamp((FarthestEnemy - nearest) / (FarthestEnemy - NearestEnemy), 0f, 1f);
    }

    public override void Shake(float intensity, float seconds) => (kickStrength, kickLeft) = (intensity, KickSeconds);

    Vector3 Shaken(float delta)
    {
        if (kickLeft <= 0f)
            return Vector3.Zero;
        kickLeft -= delta;
        var strength = Kick * kickStrength * MathF.Max(kickLeft, 0f) / KickSeconds;
        return strength * (MathF.Sin(kickLeft * 90f) * Right + MathF.Cos(kickLeft * 70f) * Vector3.UnitY);
    }
}
