using System.Numerics;

namespace ZarnTrials;

/// <summary>A man and a woman in the garage's light.</summary>
static class PeopleScene
{
    public static readonly SceneDefinition Definition = new("people", Build);

    static void Build()
    {
        GarageHall.Build();
        TimeOfDay.Indoors.Apply(new SceneObject("Lamp").AddComponent<Light>());
        Place(isWoman: false, new(-0.45f, 0f, 3.6f), 8f, "hair_1_m", "dress_0_m", "pant_0_m", "shoe_0_m");
        Place(isWoman: true, new(0.45f, 0f, 3.6f), -8f, "hair_1_f", "dress_0_f", "pant_0_f", "shoe_0_f");
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.MirrorFloor, c.Near) = (34f, 0f, 0.05f));
        camera.AddComponent<PhotoCamera>();
    }

    public static void Place(bool isWoman, Vector3 at, float turn, params string[] clothes)
    {
        var figure = new SceneObject(isWoman ? "Woman" : "Man");
        figure.Transform.SetPositionAndRotation(at, Rotations.FromEuler(0f, turn, 0f));
        var body = Body.Add(figure.Transform, isWoman);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        body.Skin.Color = Color.Parse(isWoman ? "#E3B48E" : "#C68E63");
        Dressing.PutOn(body, clothes);
    }
}
