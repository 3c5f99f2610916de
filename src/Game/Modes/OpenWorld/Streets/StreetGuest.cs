using System.Numerics;

namespace ZarnStudios;

/// <summary>One of the city's guests as he is near by. Who stands steps out of a car's way, and back when it has gone.</summary>
public sealed class StreetGuest : Component
{
    /// <summary>
    /// Metres beside a car's middle that are enough, half its length, and seconds before it comes in which he steps aside.
    /// </summary>
    const float Beside = 1.7f,
        HalfLength = 3f,
        Warned = 1.2f;

    /// <summary>Metres beside him in which a car keeps him from going back, and seconds that he waits after it.</summary>
    const float Wary = 2.4f,
        Waits = 1.5f;

    /// <summary>m/s out of the way, and back.</summary>
    const float Hurries = 4.5f,
        Returns = 1f;

    /// <summary>Metres: there are many of them, so only who stands before one sees the finest form.</summary>
    internal const float FaceToFace = 2.4f;

    /// <summary>Metres: farther off a plain form does, until a still one takes over.</summary>
    const float FewSteps = 7f;
    const float ShortestTalk = 4f,
        LongestTalk = 14f; // seconds

    [Runtime]
    Animator animator = null!;

    /// <summary>From his place, and where he wants to be, metres.</summary>
    [Runtime]
    Vector3 aside,
        wanted;

    [Runtime]
    float nextTalk,
        waitsUntil;

    [Runtime]
    public CityGuest Guest { get; private set; }

    /// <summary>Switched off, until he is needed.</summary>
    public static StreetGuest Make(Transform parent, int look)
    {
        var person = PlainFigures.Dressed(look);
        var figure = new SceneObject("Guest", parent);
        var body = Body.Add(figure.Transform, person.IsWoman);
        (body.FinestTo, body.SecondTo, body.SeenTo, body.Skin.Color) = (FaceToFace, FewSteps, PlainFigures.From, person.Skin);
        var animator = figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        Dressing.PutOn(body, [.. person.Clothes]);
        var made = figure.AddComponent<StreetGuest>(g => (g.animator, g.Guest) = (animator, new(default, 0f, Sits: false, look)));
        // Walkers go round him; a car would be held up as by a wall.
        figure.AddComponent<RigidBody>(static b => b.IsKinematic = true);
        figure.AddComponent<CapsuleCollider>(static c =>
            (c.Radius, c.Height, c.Centre, c.ExcludedLayers) = (
                0.22f,
                1.3f,
                0.75f * Vector3.UnitY,
                1 << Layers.Vehicles | 1 << Layers.VehicleWheels | 1 << Layers.RoadObstacles
            )
        );
        figure.SetActive(false);
        return made;
    }

    public void Appear(in CityGuest guest)
    {
        (Guest, aside, wanted) = (guest, default, default);
        Transform.SetPositionAndRotation(guest.Feet, Rotations.FromEuler(0f, guest.Heading, 0f));
        SceneObject.SetActive(true);
        animator.SetFloat(HumanMotions.SeatHeight, guest.Sits ? CityGuests.ChairHeight : 0f);
        animator.SetBool(HumanMotions.Sits, guest.Sits);
        animator.Play(guest.Sits ? "Sit" : "Stand");
        animator.Refresh();
        nextTalk = Time.Now + LongestTalk * Game.Random.NextSingle();
    }

    /// <summary>Each step, for each car.</summary>
    public void GiveWay(Transform car, Vector3 velocity)
    {
        if (Guest.Sits)
            return;
        var to = (Guest.Feet + aside - car.Position) with { Y = 0f };
        var (right, ahead) = (Vector3.Dot(to, car.Right), Vector3.Dot(to, car.Forward));
        var speed = Vector3.Dot(velocity, car.Forward);
        if (
            MathF.Abs(right) > Wary
            || ahead > HalfLength + MathF.Max(speed, 0f) * Warned
            || ahead < -HalfLength + MathF.Min(speed, 0f) * Warned
        )
            return;
        waitsUntil = Time.Now + Waits;
        if (MathF.Abs(right) > Beside)
            return;
        wanted = aside + car.Right * (MathF.CopySign(Beside + 0.1f, right) - right);
        // Who isn't quick enough is pushed.
        if (MathF.Abs(ahead) < HalfLength)
            aside = wanted;
    }

    protected override void OnFrame()
    {
        if (Guest.Sits)
            return;
        if (Time.Now > waitsUntil)
            wanted = default;
        var way = wanted - aside;
        var step = (wanted == default ? Returns : Hurries) * Time.Delta;
        var isGoing = way.LengthSquared() > step * step;
        aside = isGoing ? aside + Vector3.Normalize(way) * step : wanted;
        Transform.Position = Guest.Feet + aside;
        var speed = isGoing ? Vector3.Normalize(way) * (step / Time.Delta) : default;
        speed = Vector3.Transform(speed, Quaternion.Inverse(Transform.Rotation));
        animator.SetFloat(MotionNames.MovementX, speed.X);
        animator.SetFloat(MotionNames.MovementZ, speed.Z);
        if (Time.Now < nextTalk || aside != default)
            return;
        nextTalk = Time.Now + float.Lerp(ShortestTalk, LongestTalk, Game.Random.NextSingle());
        animator.SetTrigger(HumanMotions.Chat);
    }
}
