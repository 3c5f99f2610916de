using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>Shirts and jackets.</summary>
static class Tops
{
    public static GarmentDesign? Design(Human human, int number)
    {
        var body = new BodyForm(human);
        var armWay = Vector3.Normalize(human.Elbow - human.Shoulder);
        var hem = 0.935f;
        return new(BodyPart.Shoulders | BodyPart.Trunk | BodyPart.UpperArms, new Sculpture("Top", Shirt,
            Bounds.FromMinMax(new(-0.46f, 0.90f, -0.19f), new(0.46f, 1.56f, 0.19f)))
        {
            Triangles = 2600,
            Dyes = [Dye.Cloth("#D8D9DC")],
        });

        float Shirt(Vector3 p)
        {
            var q = Right(p);
            var sleeve = Common(body.Arm(p) - 0.017f, Vector3.Dot(q - human.Shoulder, armWay) - 0.185f, 0.005f);
            var d = Join(Join(body.Torso(p), body.Seat(p), 0.05f) - 0.011f, sleeve, 0.03f);
            d = Common(d, hem - p.Y, 0.005f);
            var neck = Cone(p, new(0f, 1.44f, 0.000f), new(0f, 1.62f, 0.020f), 0.068f, 0.090f);
            return Without(d, neck, 0.006f);
        }
    }
}
