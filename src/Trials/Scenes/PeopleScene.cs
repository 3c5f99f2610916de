using System.Numerics;

namespace ZarnTrials;

/// <summary>A man and a woman in the garage, and two visitors who walk around behind them.</summary>
static class PeopleScene
{
    public static readonly SceneDefinition Definition = new("people", Build);

    static void Build()
    {
        GarageHall.Build();
        TimeOfDay.Indoors.Apply(new SceneObject("Lamp").AddComponent<Light>());
        Place(isWoman: false, new(-0.45f, 0f, 3.6f), 8f, "hair_1_m", "dress_0_m", "pant_0_m", "shoe_0_m");
        Place(isWoman: true, new(0.45f, 0f, 3.6f), -8f, "hair_1_f", "dress_0_f", "pant_0_f", "shoe_0_f");
        PlaceVisitor(isWoman: false, new(-2.4f, 0f, -1f), 30f, "hair_3_m", "dress_2_m", "pant_0_m", "shoe_1_m");
        PlaceVisitor(isWoman: true, new(2.4f, 0f, -1f), -30f, "hair_3_f", "dress_2_f", "pant_1_f", "shoe_3_f");
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.MirrorFloor, c.Near) = (34f, 0f, 0.05f));
        camera.AddComponent<PhotoCamera>();
    }

    static void PlaceVisitor(bool isWoman, Vector3 center, float place, params string[] clothes)
    {
        var figure = Place(isWoman, center, 0f, clothes);
        // A stool where the visitor's round begins.
        var heading = Rotations.FromEuler(0f, place + 90f, 0f);
        var stool = new SceneObject("Stool");
        stool.Transform.SetPositionAndRotation(center + Vector3.Transform(new(-Visitor.Radius, 0.225f, -0.42f), heading), heading);
        var block = new MeshBuilder("Stool");
        block.Box(Vector3.Zero, new(0.42f, 0.45f, 0.42f));
        stool.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (block.Build("Stool").Mesh, new Material("Stool") { Color = Color.Parse("#D9641E") })
        );
        figure.Transform.Position = center + Util.HorizontalVector(place) * Visitor.Radius;
        Walkers.MakeCharacter(figure, figure.GetComponent<Animator>()!.Avatar!, side: 0);
        figure.AddComponent<Visitor>(v => (v.Center, v.Place) = (center, place));
    }

    public static SceneObject Place(bool isWoman, Vector3 at, float turn, params string[] clothes)
    {
        var figure = new SceneObject(isWoman ? "Woman" : "Man");
        figure.Transform.SetPositionAndRotation(at, Rotations.FromEuler(0f, turn, 0f));
        var body = Body.Add(figure.Transform, isWoman);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        body.Skin.Color = Color.Parse(isWoman ? "#E3B48E" : "#C68E63");
        Dressing.PutOn(body, clothes);
        return figure;
    }
}
