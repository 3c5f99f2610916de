using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

static class Hair
{
    public static GarmentDesign? Design(Human human, int number)
    {
        var head = new HeadForm(human);
        return new(BodyPart.None, new Sculpture("Hair", Cap, Bounds.FromMinMax(new(-0.12f, 1.56f, -0.15f), new(0.12f, 1.87f, 0.13f)))
        {
            Cell = 0.0034f,
            Triangles = 3000,
            Dyes = [new(FigureMaterial.Hair, Color.Parse("#3A2417"))],
            Bone = "Head",
        });

        float Cap(Vector3 p)
        {
            var line = 1.735f - 0.075f * Ease(-p.Z, -0.06f, 0.05f) - 0.05f * Ease(-p.Z, 0.03f, 0.09f);
            return Common(head.Skull(p) - 0.016f, line - p.Y, 0.012f);
        }
    }
}
