using System.Numerics;

namespace ZarnCharacter;

/// <summary>Flies, bounces and goes off.</summary>
public sealed class Grenade : Component
{
    /// <summary>Metres that the hand may be away from where the flight began, and how soon that is made up for.</summary>
    const float MostOffset = 0.5f,
        OffsetRate = 2f;
    const int MostNear = 64;

    /// <summary>What is seen and heard; an alert on it that doesn't begin by itself names the thrower.</summary>
    public SceneObject? Explosion;

    /// <summary>Metres.</summary>
    public float ExplosionRadius = 4.5f;
    public float CenterDamage = 150f;

    /// <summary>Share of its speed that is left after it has met something.</summary>
    public float Bounciness = 0.3f;

    /// <summary>Seconds.</summary>
    public float Timer = 3f;
    public float ShakeDuration = 0.5f,
        ShakeIntensity = 100f;

    /// <summary>Shows how far it will reach.</summary>
    public SceneObject? ExplosionPreview;

    /// <summary>Seconds of its timer before that is shown.</summary>
    public float PreviewTime;

    [Runtime]
    readonly Collider?[] near = new Collider?[MostNear];

    [Runtime]
    bool isActivated,
        isActivating,
        hasExploded,
        isFlying;

    [Runtime]
    float activateWait,
        timer,
        gravity;

    [Runtime]
    Vector3 velocity,
        offset;

    [Runtime]
    SceneObject? preview;

    /// <summary>Who threw it.</summary>
    [Runtime]
    public SceneObject? Attacker { get; private set; }
    public bool IsActivated => isActivated;

    /// <summary>Seconds that are left.</summary>
    public float TimeLeft => timer;

    /// <param name="delay">Seconds until the timer begins to run.</param>
    public void Activate(float delay, SceneObject? attacker)
    {
        Attacker = attacker;
        (isActivating, activateWait) = (true, delay);
        if (delay <= 0f)
            Begin();
    }

    void Begin()
    {
        (isActivating, isActivated, timer) = (false, true, Timer);
        GrenadeList.Register(this);
    }

    /// <summary>Along this way alone: its body only stops others from going through it.</summary>
    public void Fly(Vector3 origin, Vector3 velocity, float gravity)
    {
        offset = Transform.Position - origin;
        if (offset.Length() > MostOffset)
            offset = Vector3.Normalize(offset) * MostOffset;
        Transform.Position = origin + offset;
        (isFlying, this.velocity, this.gravity) = (true, velocity, gravity);
        if (GetComponent<RigidBody>() is { } body)
            body.IsKinematic = true;
    }

    protected override void OnDisabled() => GrenadeList.Unregister(this);

    protected override void OnDestroyed()
    {
        if (preview)
            Destroy(preview);
    }

    protected override void OnFrame()
    {
        if (Attacker is { IsDestroyed: true })
        {
            // Who threw it has left the match, and with him all that he did there.
            Destroy(SceneObject);
            return;
        }
        if (isActivating && (activateWait -= Time.Delta) <= 0f)
            Begin();
        if (isFlying)
            Move();
        if (!isActivated || hasExploded)
            return;
        timer -= Time.Delta;
        ShowPreview();
        if (timer <= 0f)
            Explode();
    }

    void Move()
    {
        var position = Transform.Position - offset;
        Util.Lerp(ref offset, Vector3.Zero, OffsetRate);
        // A long frame is flown in pieces, so that it bends as in short ones.
        for (var left = Time.Delta; left > 1e-5f; left -= LongestPiece)
            GrenadePath.Advance(ref position, ref velocity, gravity, MathF.Min(left, LongestPiece), Bounciness, out _);
        Transform.Position = position + offset;
    }

    const float LongestPiece = 0.02f;

    void ShowPreview()
    {
        if (ExplosionPreview is null || Timer - timer < PreviewTime)
            return;
        if (!preview)
        {
            preview = SceneObject.Instantiate(ExplosionPreview);
            preview.Transform.LocalScale = new(ExplosionRadius * 2f);
            preview.SetActive(true);
        }
        preview.Transform.Position = Transform.Position;
    }

    void Explode()
    {
        hasExploded = true;
        var centre = Transform.Position;
        ThirdPersonCamera.ShakeBy(centre, ShakeIntensity, ShakeDuration);
        if (Explosion)
        {
            var effect = SceneObject.Instantiate(Explosion, centre, Quaternion.Identity);
            effect.SetActive(true);
            if (effect.GetComponent<Alert>() is { AutoActivate: false } alert)
            {
                alert.Generator = Actors.Get(Attacker);
                alert.Activate();
            }
        }
        var count = Physics.OverlapSphere(centre, ExplosionRadius, near);
        for (var i = 0; i < count; i++)
            if (near[i] is { IsDestroyed: false } collider && !collider.Transform.IsChildOf(Transform))
                Hit(collider, centre);
        Destroy(SceneObject);
    }

    void Hit(Collider collider, Vector3 centre)
    {
        var point = collider is MeshCollider ? collider.Transform.Position : collider.ClosestPoint(centre);
        var distance = Vector3.Distance(point, centre);
        var damage = CenterDamage * (1f - distance / ExplosionRadius);
        if (damage <= 0f)
            return;
        var back = distance > 1e-3f ? (centre - point) / distance : Vector3.UnitY;
        new Hit(point, back, damage, Attacker, collider.SceneObject, HitType.Explosion, 0f).SendTo(collider.SceneObject);
    }
}
