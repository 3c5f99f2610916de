/*
 * Supplies short full-body performances, such as a kick, a dance, a talk or a pull on a cord, as
 * ready-made motions. Each is a KeyedMotion built once from a length in seconds and keys that pair
 * a share of that length with a stance. All of them begin in Rest, and all but Start also end
 * there; Start leaves the right foot a little behind. Keys describe only what differs from Rest,
 * so a member left out of a key returns to its resting value there, and a pose that should last
 * has to be repeated, as PullDown does with the raised hand while the fist closes from 20 to 75.
 * Only Dance computes its keys, in DanceSteps.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Gestures between people, and actions that the game triggers by name.</summary>
static class Gestures
{
    /// <summary>
    /// Has to remain the first field here: static fields are initialized in the order they are
    /// written, and the initializers of all motions below read this one, Dance through DanceSteps.
    /// </summary>
    static readonly Stance Rest = Stance.Standing;

    /// <summary>Kicks a door with the sole, the whole weight behind it.</summary>
    public static readonly Motion Kick = new KeyedMotion(
        1.0f,
        (0f, Rest),
        (
            0.24f,
            Rest with
            {
                Hips = new(-0.05f, -0.05f, -0.02f),
                HipsTurn = new(-8f, 0f, 0f),
                Trunk = new(14f, 8f, 0f),
                RightFoot = new(0f, 0.52f, 0.26f),
                RightToes = -6f,
                LeftHand = new(0.14f, -0.26f, 0.26f),
                RightHand = new(0.14f, -0.34f, 0.12f),
                LeftFist = 70f,
                RightFist = 70f,
            }
        ),
        (
            0.38f,
            Rest with
            {
                Hips = new(-0.05f, -0.07f, 0.10f),
                HipsTurn = new(-20f, -8f, 0f),
                Trunk = new(4f, -12f, 0f),
                Head = new(12f, 10f, 0f),
                RightFoot = new(0.04f, 0.72f, 0.92f),
                RightToes = -14f,
                LeftHand = new(0.24f, -0.20f, 0.28f),
                RightHand = new(0.28f, -0.30f, -0.18f),
                LeftFist = 70f,
                RightFist = 70f,
                LeftToes = 8f,
            }
        ),
        (
            0.58f,
            Rest with
            {
                Hips = new(-0.03f, -0.08f, 0.04f),
                Trunk = new(12f, 0f, 0f),
                RightFoot = new(0f, 0.36f, 0.34f),
                LeftHand = new(0.16f, -0.32f, 0.20f),
                RightHand = new(0.16f, -0.36f, 0.08f),
            }
        ),
        (0.80f, Rest with { Hips = new(0f, -0.07f, 0.05f), Trunk = new(8f, 0f, 0f), RightFoot = new(0f, 0f, 0.16f) }),
        (1f, Rest)
    );

    /// <summary>Sways from side to side, with raised arms in the second half.</summary>
    public static readonly Motion Dance = new KeyedMotion(4f, [.. DanceSteps()]);

    /// <summary>
    /// Yields 17 keys in ascending order: one at 0, fifteen from the loop, and one at 1. The spread
    /// in Dance's initializer runs the iterator to its end at once, so the steps are worked out a
    /// single time and not while the dance plays.
    /// </summary>
    static IEnumerable<(float, Stance)> DanceSteps()
    {
        // The loop starts at beat 1, so the key for share 0 has to come from here.
        yield return (0f, Rest);
        // The sway to one side, with the hips 0.09 off the middle and 0.09 down. Only this side is
        // written out; the loop gets the other one with Mirrored, so both sides keep the same size
        // of movement.
        var right = Rest with
        {
            Hips = new(0.09f, -0.09f, 0f),
            HipsTurn = new(0f, 12f, -7f),
            Trunk = new(2f, -20f, 12f),
            Head = new(-4f, 8f, -6f),
            LeftFoot = new(0.02f, 0.01f, 0.02f),
            LeftToes = 34f,
            LeftHand = new(0.10f, -0.06f, 0.30f),
            RightHand = new(0.20f, -0.30f, 0.16f),
            LeftFist = 50f,
            RightFist = 50f,
            Elbows = 0.5f,
        };
        // The pose between two sways, with the hips in the middle and almost at full height. It is
        // the same on both sides, so the loop never mirrors it. Since it comes on every even beat,
        // the body dips on the odd beats and rises in between.
        var up = Rest with
        {
            Hips = new(0f, -0.02f, 0f),
            LeftHand = new(0.16f, -0.20f, 0.26f),
            RightHand = new(0.16f, -0.20f, 0.26f),
            Elbows = 0.5f,
        };
        // Changes only hands and trunk, so hips, head, feet and fists go on with the same sway
        // when the arms go up in the second half.
        var high = right with { LeftHand = new(0.12f, 0.34f, 0.12f), RightHand = new(0.22f, 0.30f, 0.08f), Trunk = new(-4f, -12f, 10f) };
        // Sixteen beats fill the 4 seconds, so one beat lasts 0.25 seconds. Beat 16 is left out
        // because its share would be 1, which the closing key takes.
        for (var beat = 1; beat < 16; beat++)
        {
            // The odd beats choose the side. Up to beat 11, beat / 2 is even for 1, 5 and 9, which
            // stay as written, and odd for 3, 7 and 11, which are mirrored. From beat 12 on the
            // comparison turns round: 13 is mirrored and 15 is not. With R for the written side
            // and L for the mirrored one, the order is R L R L, then with raised arms R L L R.
            // Beat 8 is even and takes the middle pose, so raised arms first show at beat 9.
            var pose = beat > 8 ? high : right;
            if (beat % 2 == 0)
                pose = up;
            else if ((beat / 2 % 2 == 0) != (beat < 12))
                pose = pose.Mirrored();
            // The divisor is a float on purpose: with whole numbers every share would be 0. Beat 4
            // gives 0.25, one second into the dance.
            yield return (beat / 16f, pose);
        }
        // The same stance as at share 0, so the dance ends as it began and can be played again
        // without a jump in the pose.
        yield return (1f, Rest);
    }

    /// <summary>Talks with the hands, nods, and shifts the weight.</summary>
    public static readonly Motion Chat = new KeyedMotion(
        4.2f,
        (0f, Rest),
        (
            0.10f,
            Rest with
            {
                Hips = new(0.02f, -0.012f, 0f),
                HipsTurn = new(0f, 0f, 3f),
                RightHand = new(0.04f, -0.28f, 0.30f),
                RightPalm = -60f,
                Head = new(4f, 6f, 0f),
            }
        ),
        (
            0.20f,
            Rest with
            {
                Hips = new(0.02f, -0.012f, 0f),
                HipsTurn = new(0f, 0f, 3f),
                RightHand = new(0.14f, -0.24f, 0.32f),
                RightPalm = -80f,
                Head = new(-3f, 2f, 4f),
                Trunk = new(0f, 5f, 0f),
            }
        ),
        (
            0.30f,
            Rest with
            {
                Hips = new(0.02f, -0.012f, 0f),
                HipsTurn = new(0f, 0f, 3f),
                RightHand = new(0.02f, -0.27f, 0.31f),
                RightPalm = -50f,
                Head = new(6f, 0f, 2f),
            }
        ),
        (0.44f, Rest with { RightHand = new(0.06f, -0.46f, 0.12f), Head = new(-2f, -10f, -3f) }),
        (
            0.58f,
            Rest with
            {
                Hips = new(-0.02f, -0.012f, 0f),
                HipsTurn = new(0f, 0f, -3f),
                LeftHand = new(0.10f, -0.26f, 0.30f),
                LeftPalm = -70f,
                RightHand = new(0.10f, -0.26f, 0.30f),
                RightPalm = -70f,
                Trunk = new(-3f, 0f, 0f),
                Head = new(-4f, 0f, 6f),
            }
        ),
        (0.70f, Rest with { Hips = new(-0.02f, -0.012f, 0f), HipsTurn = new(0f, 0f, -3f), Head = new(8f, 3f, 0f) }),
        (0.78f, Rest with { Hips = new(-0.02f, -0.012f, 0f), Head = new(-1f, 3f, 0f) }),
        (0.86f, Rest with { Head = new(7f, 2f, 0f) }),
        (1f, Rest)
    );

    /// <summary>
    /// Looks to one side, then to the other. The turn is spread over hips, trunk and head, for
    /// example -8, -22 and -48 at 0.18, so the neck doesn't do it alone. Each side has two keys
    /// that differ only slightly: the gaze rests there for about 0.7 of the 3.4 seconds, drifting a
    /// little further and tilting the head, before it moves on. The change of sides takes about as
    /// long, from 0.38 to 0.60.
    /// </summary>
    public static readonly Motion LookRound = new KeyedMotion(
        3.4f,
        (0f, Rest),
        (0.18f, Rest with { HipsTurn = new(0f, -8f, 0f), Trunk = new(2f, -22f, 0f), Head = new(-2f, -48f, 0f) }),
        (0.38f, Rest with { HipsTurn = new(0f, -8f, 0f), Trunk = new(2f, -24f, 0f), Head = new(2f, -54f, 0f) }),
        (0.60f, Rest with { HipsTurn = new(0f, 8f, 0f), Trunk = new(2f, 22f, 0f), Head = new(-3f, 46f, 0f) }),
        (0.80f, Rest with { HipsTurn = new(0f, 8f, 0f), Trunk = new(2f, 24f, 0f), Head = new(3f, 54f, 0f) }),
        (1f, Rest)
    );

    /// <summary>Startles: ducks, raises the hands, and takes a small step back.</summary>
    public static readonly Motion Start = new KeyedMotion(
        0.9f,
        (0f, Rest),
        (
            0.14f,
            Rest with
            {
                Hips = new(0f, -0.09f, -0.07f),
                Trunk = new(10f, 0f, 0f),
                Head = new(-14f, 0f, 0f),
                LeftHand = new(0.14f, -0.28f, 0.26f),
                RightHand = new(0.14f, -0.26f, 0.24f),
                Elbows = 0.5f,
                LeftFist = 8f,
                RightFist = 8f,
                RightFoot = new(0.03f, 0.05f, -0.12f),
            }
        ),
        (
            0.42f,
            Rest with
            {
                Hips = new(0f, -0.10f, -0.06f),
                Trunk = new(8f, 6f, 0f),
                Head = new(-10f, 10f, 0f),
                LeftHand = new(0.14f, -0.34f, 0.24f),
                RightHand = new(0.14f, -0.34f, 0.22f),
                Elbows = 0.4f,
                RightFoot = new(0.04f, 0f, -0.18f),
            }
        ),
        (1f, Rest with { RightFoot = new(0.02f, 0f, -0.06f) })
    );

    /// <summary>Waves a car or a friend closer.</summary>
    public static readonly Motion Call = new KeyedMotion(
        1.6f,
        (0f, Rest),
        (
            0.20f,
            Rest with
            {
                RightHand = new(0.24f, 0.36f, 0.10f),
                RightFist = 6f,
                Trunk = new(-3f, 0f, 5f),
                Head = new(-6f, 0f, 0f),
                Elbows = 0.4f,
            }
        ),
        (
            0.36f,
            Rest with
            {
                RightHand = new(0.06f, 0.38f, 0.14f),
                RightFist = 6f,
                Trunk = new(-3f, 0f, 4f),
                Head = new(-6f, 0f, 0f),
                Elbows = 0.4f,
            }
        ),
        (
            0.52f,
            Rest with
            {
                RightHand = new(0.26f, 0.36f, 0.10f),
                RightFist = 6f,
                Trunk = new(-3f, 0f, 5f),
                Head = new(-6f, 0f, 0f),
                Elbows = 0.4f,
            }
        ),
        (
            0.68f,
            Rest with
            {
                RightHand = new(0.08f, 0.36f, 0.14f),
                RightFist = 6f,
                Trunk = new(-3f, 0f, 4f),
                Head = new(-6f, 0f, 0f),
                Elbows = 0.4f,
            }
        ),
        (1f, Rest)
    );

    /// <summary>Reaches up for a cord and pulls it down with the body's whole weight.</summary>
    public static readonly Motion PullDown = new KeyedMotion(
        1.5f,
        (0f, Rest),
        (
            0.16f,
            Rest with
            {
                RightHand = new(0.08f, 0.44f, 0.20f),
                RightFist = 20f,
                Head = new(-16f, 8f, 0f),
                Trunk = new(-4f, 0f, 3f),
                Elbows = 0.3f,
            }
        ),
        (
            0.24f,
            Rest with
            {
                RightHand = new(0.08f, 0.44f, 0.20f),
                RightFist = 75f,
                Head = new(-16f, 8f, 0f),
                Trunk = new(-4f, 0f, 3f),
                Elbows = 0.3f,
            }
        ),
        (
            0.46f,
            Rest with
            {
                Hips = new(0f, -0.10f, -0.02f),
                RightHand = new(0.08f, -0.10f, 0.26f),
                RightFist = 75f,
                Trunk = new(14f, -6f, 0f),
                Head = new(-4f, 0f, 0f),
                Elbows = 0.4f,
            }
        ),
        (
            0.70f,
            Rest with
            {
                Hips = new(0f, -0.08f, -0.02f),
                RightHand = new(0.08f, -0.12f, 0.26f),
                RightFist = 75f,
                Trunk = new(10f, -6f, 0f),
                Head = new(-2f, -10f, 0f),
                Elbows = 0.4f,
            }
        ),
        (1f, Rest)
    );
}
