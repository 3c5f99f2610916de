using System.Numerics;

namespace ZarnWorld;

/// <summary>Gives a figure everything it needs to walk, take cover, fight, and be hit.</summary>
public static class Walkers
{
    /// <summary>Radius of the collision capsule, in meters.</summary>
    const float Radius = 0.25f;

    /// <summary>Height of the capsule's top above the ground, in meters.</summary>
    const float Height = 1.78f;

    /// <summary>
    /// Height of the capsule's bottom above the ground, in meters. The gap lets the character pass over curbs and stairs.
    /// </summary>
    const float GroundGap = 0.35f;

    const float Mass = 78f;

    /// <summary>
    /// Body parts that can be hit: the bone, the part's far end (another bone or an offset), the radius, and the damage multiplier.
    /// </summary>
    static readonly (string Bone, string? To, Vector3 End, float Radius, float Scale)[] Limbs =
    [
        ("Head", null, new(0f, 0.13f, 0.02f), 0.105f, 2.5f),
        ("Chest", "Neck", default, 0.165f, 1f),
        ("Hips", "Chest", default, 0.155f, 1f),
        ("LeftUpperArm", "LeftLowerArm", default, 0.06f, 0.6f),
        ("RightUpperArm", "RightLowerArm", default, 0.06f, 0.6f),
        ("LeftLowerArm", "LeftHand", default, 0.05f, 0.5f),
        ("RightLowerArm", "RightHand", default, 0.05f, 0.5f),
        ("LeftUpperLeg", "LeftLowerLeg", default, 0.085f, 0.7f),
        ("RightUpperLeg", "RightLowerLeg", default, 0.085f, 0.7f),
        ("LeftLowerLeg", "LeftFoot", default, 0.065f, 0.6f),
        ("RightLowerLeg", "RightFoot", default, 0.065f, 0.6f),
    ];

    /// <summary>Creates a dressed character who stands at a position.</summary>
    public static CharacterMotor Place(DriverLook look, Vector3 feet, float heading, int side, Action<CharacterMotor>? setUp = null)
    {
        var figure = new SceneObject(look.IsWoman ? "Woman" : "Man");
        figure.Transform.SetPositionAndRotation(feet, Rotations.FromEuler(0f, heading, 0f));
        var body = Body.Add(figure.Transform, look.IsWoman);
        body.Skin.Color = look.Skin;
        Dressing.PutOn(body, [.. look.Clothes]);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        return MakeCharacter(figure, body.Skeleton, side, setUp);
    }

    /// <summary>Turns a figure that already has a body and an animator into a character.</summary>
    public static CharacterMotor MakeCharacter(SceneObject figure, Skeleton skeleton, int side, Action<CharacterMotor>? setUp = null)
    {
        figure.Layer = Layers.Character;
        figure.AddComponent<RigidBody>(b => b.Mass = Mass);
        figure.AddComponent<CapsuleCollider>(c =>
            (c.Radius, c.Height, c.Center) = (Radius, Height - GroundGap, new(0f, (Height + GroundGap) / 2f, 0f))
        );
        figure.AddComponent<CharacterHealth>(h => h.bloodPuddle = DarkPuddle.Add(figure.Transform, skeleton.Find("Chest")!));
        figure.AddComponent<FootPlanter>();
        figure.AddComponent<LeftHandOnWeapon>();
        AddLimbs(skeleton);
        var motor = figure.AddComponent(setUp);
        figure.AddComponent<BothHands>();
        figure.AddComponent<WalkerSounds>();
        figure.AddComponent<Actor>(a => a.Side = side);
        figure.AddComponent<CharacterAlerts>();
        figure.AddComponent<CharacterEffects>(static e => e.Land = LandingDust.Template);
        return motor;
    }

    static void AddLimbs(Skeleton skeleton)
    {
        foreach (var (bone, to, end, radius, scale) in Limbs)
        {
            var at = skeleton.Find(bone)!;
            var ends = to is null ? end : at.InverseTransformPoint(skeleton.Find(to)!.Position);
            at.SceneObject.AddComponent<BodyPartHealth>(part => (part.End, part.Radius, part.DamageScale) = (ends, radius, scale));
        }
    }
}
