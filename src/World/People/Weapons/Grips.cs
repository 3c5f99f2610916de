using System.Numerics;

namespace ZarnWorld;

/// <summary>Places on a body for items: in both palms, at the hip, and on the back.</summary>
public static class Grips
{
    /// <summary>Returns the grip in the palm of a hand. An item placed there is held as its model defines.</summary>
    public static Transform In(Body body, bool isLeft = false) => In(body.Skeleton, isLeft);

    /// <inheritdoc cref="In(Body, bool)"/>
    public static Transform In(Skeleton skeleton, bool isLeft = false)
    {
        var (human, side) = (Human.Of(skeleton.Shape), isLeft ? -1f : 1f);
        var back = HoldingMotion.GripBack with { X = side };
        var along = HoldingMotion.GripAlong with { X = HoldingMotion.GripAlong.X * side };
        var (wrist, turn) = HoldingMotion.WristAt(human, side, Vector3.Zero, along, back);
        var upright = Quaternion.Conjugate(turn);
        return Attach(skeleton, isLeft ? "LeftHand" : "RightHand", CharacterMotor.GripName, Vector3.Transform(-wrist, upright), upright);
    }

    /// <summary>
    /// Returns the holster for an item. Rifles and shotguns hang on the back, muzzle down to stay out of the player's view; everything else
    /// hangs at the hip.
    /// </summary>
    public static Transform Holster(Body body, HeldItem thing) =>
        thing switch
        {
            HeldItem.Rifle => Attach(body.Skeleton, "Chest", "Holster", new(0.045f, 0.000f, -0.145f), Rotations.FromEuler(58f, -90f, 0f)),
            HeldItem.Shotgun => Attach(
                body.Skeleton,
                "Chest",
                "Holster 2",
                new(-0.045f, 0.010f, -0.172f),
                Rotations.FromEuler(58f, 90f, 0f)
            ),
            HeldItem.Machete => Attach(body.Skeleton, "Hips", "Sheath", new(-0.175f, -0.03f, -0.02f), Rotations.FromEuler(160f, 0f, 0f)),
            _ => Attach(body.Skeleton, "Hips", "Holster", new(0.180f, -0.03f, 0.01f), Rotations.FromEuler(84f, 0f, 0f)),
        };

    static Transform Attach(Skeleton skeleton, string bone, string name, Vector3 position, Quaternion turn)
    {
        var holder = skeleton.Find(bone)!;
        if (holder.Find(name) is { } known)
            return known;
        var made = new SceneObject(name, holder).Transform;
        made.LocalPosition = position;
        made.LocalRotation = turn;
        return made;
    }
}
