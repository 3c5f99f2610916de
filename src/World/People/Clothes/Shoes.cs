using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

static class Shoes
{
    public static GarmentDesign? Design(Human human, int number)
    {
        var size = human.IsWoman ? 0.91f : 1f;
        var (ankle, ball) = (human.Ankle, human.Ball);
        return new(BodyPart.Feet, new Sculpture("Shoes", Shoe, Bounds.FromMinMax(new(-0.22f, -0.01f, -0.13f), new(0.22f, 0.15f, 0.22f)))
        {
            Cell = 0.0042f,
            Triangles = 1800,
            Dyes = [Dye.Cloth("#D7D8DB")],
        }.Paint(Dye.Leather("#F1F1EE"), p => p.Y - 0.026f));

        float Shoe(Vector3 p)
        {
            var q = Right(p);
            var d = Cone(q, ankle + new Vector3(0f, 0.010f, -0.002f), new(ankle.X, 0.042f, ankle.Z - 0.022f), 0.043f * size, 0.044f * size);
            d = Join(d, Cone(q, ankle + new Vector3(0f, -0.016f, 0.030f), ball + new Vector3(0f, 0.016f, 0.010f), 0.042f * size, 0.036f * size), 0.035f);
            d = Join(d, Egg(q, ball + new Vector3(0.002f, 0.010f, 0.024f), new Vector3(0.052f, 0.036f, 0.064f) * size), 0.025f);
            var sole = Join(Egg(q with { Y = 0.014f }, ball + new Vector3(0.002f, -0.008f, 0.022f), new Vector3(0.055f, 0.05f, 0.070f) * size),
                Egg(q with { Y = 0.014f }, new(ankle.X, 0.014f, ankle.Z - 0.014f), new Vector3(0.044f, 0.05f, 0.062f) * size), 0.045f);
            sole = Common(sole, MathF.Abs(p.Y - 0.013f) - 0.013f, 0.006f);
            d = Join(Common(d, 0.012f - p.Y, 0.003f), sole, 0.003f);
            return Common(d, q.Y - 0.105f, 0.006f);
        }
    }
}
