using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

static class Trousers
{
    public static GarmentDesign? Design(Human human, int number)
    {
        var body = new BodyForm(human);
        return new(BodyPart.Seat | BodyPart.Thighs | BodyPart.Shins, new Sculpture("Trousers", Legs,
            Bounds.FromMinMax(new(-0.24f, 0.03f, -0.18f), new(0.24f, 1.06f, 0.18f)))
        {
            Cell = 0.0068f,
            Triangles = 2000,
            Dyes = [Dye.Cloth("#2B3A57")],
        });

        float Legs(Vector3 p)
        {
            var q = Right(p);
            var d = Join(Join(body.Torso(p), body.Seat(p), 0.05f), body.Leg(p) - 0.004f, 0.03f) - 0.007f;
            d = Join(d, Cone(q, human.Knee, human.Ankle with { Y = 0.06f }, 0.062f, 0.055f), 0.03f);
            return Common(Common(d, p.Y - 1.035f, 0.004f), 0.055f - p.Y, 0.004f);
        }
    }
}
