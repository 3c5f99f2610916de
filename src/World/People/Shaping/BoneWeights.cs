/*
 * Fills two flat arrays with four bone indices and four weights per vertex, and packs them into a
 * MeshSkin. Given one bone name, Of binds each vertex fully to it. Otherwise ReachesOf lays a line
 * segment with a thickness along each bone it lists, and Weigh scores those segments against each
 * vertex, keeps the four strongest and scales them to add up to 1.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Computes which bones move a vertex. The influence of a bone depends on its distance, relative to the thickness of its limb.
/// </summary>
static class BoneWeights
{
    /// <summary>How quickly a bone's influence falls off: high enough to keep limbs firm, low enough to let joints bend softly.</summary>
    const float Steepness = 6f;

    readonly record struct Reach(byte Bone, Vector3 From, Vector3 To, float Size);

    /// <param name="only">The only bone that moves the vertices, or null for all bones.</param>
    public static MeshSkin Of(Human human, Vector3[] corners, string? only, BlendShape[]? shapes = null)
    {
        var shape = human.Shape;
        // Vertex i owns slots i * 4 to i * 4 + 3, so the literal 4s and the four-term sums below
        // must match BonesPerVertex.
        var bones = new byte[corners.Length * MeshSkin.BonesPerVertex];
        var weights = new float[bones.Length];
        if (only is not null)
        {
            // Only the first slot is set; the other three keep weight 0 and so have no effect.
            for (var i = 0; i < corners.Length; i++)
                (bones[i * 4], weights[i * 4]) = ((byte)shape.IndexOf(only), 1f);
        }
        else
        {
            var reaches = ReachesOf(human);
            // Each vertex writes only to its own four slots and the reaches are only read, so the
            // order of the parallel calls doesn't matter.
            Parallel.For(0, corners.Length, i => Weigh(reaches, corners[i], bones.AsSpan(i * 4, 4), weights.AsSpan(i * 4, 4)));
        }
        return new()
        {
            BoneNames = shape.Names,
            BonePositions = shape.Places,
            Bones = bones,
            Weights = weights,
            Shapes = shapes ?? [],
        };
    }

    static void Weigh(Reach[] reaches, Vector3 at, Span<byte> bones, Span<float> weights)
    {
        // Bones on the middle line have X = 0, so their product is never negative and they compete
        // for each vertex.
        foreach (ref readonly var reach in reaches.AsSpan())
        {
            // Ignore the other side's limbs, except close to the middle.
            if (reach.From.X * at.X < 0f && MathF.Abs(at.X) > 0.012f)
                continue;
            // The lower limit avoids a division by zero on the line itself and caps the pull at
            // 4^6 = 4096. At one thickness away the pull is 1, at two it's 1/64.
            var away = MathF.Max(Distance.ToLine(at, reach.From, reach.To) / reach.Size, 0.25f);
            var pull = MathF.Pow(away, -Steepness);
            for (var index = 0; index < weights.Length; index++)
            {
                // Slots are sorted from strongest to weakest and start at 0, so a free slot loses
                // to any positive pull. On a tie, the earlier reach stays ahead.
                if (pull <= weights[index])
                    continue;
                // Shift from the back, so that nothing is overwritten too early: 6 put into 9, 5,
                // 2, 1 gives 9, 6, 5, 2.
                for (var k = weights.Length - 1; k > index; k--)
                {
                    weights[k] = weights[k - 1];
                    bones[k] = bones[k - 1];
                }
                weights[index] = pull;
                bones[index] = reach.Bone;
                break;
            }
        }
        var sum = weights[0] + weights[1] + weights[2] + weights[3];
        for (var k = 0; k < weights.Length; k++)
            weights[k] = weights[k] / sum is > 0.01f and var share ? share : 0f;
        // Dropping small shares lowers the sum, so scale again. The largest of four shares is at
        // least 0.25 and always survives.
        sum = weights[0] + weights[1] + weights[2] + weights[3];
        for (var k = 0; k < weights.Length; k++)
            weights[k] /= sum;
    }

    static Reach[] ReachesOf(Human human)
    {
        List<Reach> reaches =
        [
            One("Hips", new(0f, 0.92f, 0f), new(0f, 1.03f, 0f), 0.130f),
            One("Spine", new(0f, 1.09f, 0f), new(0f, 1.19f, 0f), 0.120f),
            One("Chest", new(0f, 1.27f, 0f), new(0f, 1.42f, -0.01f), 0.140f),
            One("Neck", new(0f, 1.51f, -0.02f), new(0f, 1.56f, -0.01f), 0.050f),
            One("Head", new(0f, 1.64f, 0.03f), new(0f, 1.76f, 0f), 0.090f),
        ];
        foreach (var (side, sign) in new[] { ("Left", -1f), ("Right", 1f) })
        {
            var arm = Vector3.Normalize(human.Elbow - human.Shoulder);
            Add(
                "Shoulder",
                human.Shoulder with
                {
                    X = human.Shoulder.X * 0.45f,
                },
                human.Shoulder with
                {
                    X = human.Shoulder.X * 0.80f,
                },
                0.052f
            );
            // The segments stop 2 cm short of the elbow on both sides, so that both bones share
            // the joint.
            Add("UpperArm", human.Shoulder + arm * 0.045f, human.Elbow - arm * 0.02f, 0.052f);
            Add("LowerArm", human.Elbow + arm * 0.02f, human.Wrist - human.HandAlong * 0.02f, 0.045f);
            Add("Hand", human.OnHand(0.010f, 0f, 0f), human.OnHand(0.070f, 0f, -0.006f), 0.038f);
            Add("Fingers", human.OnHand(0.098f, 0f, 0.020f), human.OnHand(0.112f, -0.002f, -0.020f), 0.024f);
            Add("FingerTips", human.OnHand(0.134f, -0.010f, 0.020f), human.OnHand(0.150f, -0.016f, -0.015f), 0.024f);
            Add("Thumb", human.OnHand(0.045f, -0.012f, 0.043f), human.OnHand(0.080f, -0.018f, 0.054f), 0.015f);
            Add("UpperLeg", human.Hip + new Vector3(0f, -0.07f, 0f), human.Knee + new Vector3(0f, 0.02f, 0f), 0.070f);
            Add("LowerLeg", human.Knee - new Vector3(0f, 0.03f, 0f), human.Ankle + new Vector3(0f, 0.045f, 0f), 0.055f);
            Add("Foot", human.Ankle + new Vector3(0f, 0.01f, -0.01f), human.Ball + new Vector3(0f, 0.010f, -0.035f), 0.045f);
            Add("Toes", human.Ball + new Vector3(0f, 0f, 0.025f), human.Ball + new Vector3(0f, 0f, 0.060f), 0.035f);

            // Mirrors the segment by flipping X; the points above are given for the right side.
            void Add(string name, Vector3 start, Vector3 end, float size) =>
                reaches.Add(One(side + name, start with { X = start.X * sign }, end with { X = end.X * sign }, size));
        }
        return [.. reaches];

        Reach One(string name, Vector3 from, Vector3 to, float size) => new((byte)human.Shape.IndexOf(name), from, to, size);
    }
}
