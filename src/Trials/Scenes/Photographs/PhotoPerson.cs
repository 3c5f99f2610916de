using System.Numerics;

namespace ZarnTrials;

/// <summary>Somebody in a picture.</summary>
/// <param name="Act">By its name in the list of all that people can do.</param>
/// <param name="Moment">Seconds into it at which he is seen.</param>
sealed record PhotoPerson(DriverLook Look, Vector3 Position, float Heading, string Act, float Moment = 1f)
{
    public bool IsDressed(Body body) => body.IsShown && body.GetComponentsInChildren<Garment>().Length >= Look.Clothes.Count;

    public Body Place(Transform parent)
    {
        var place = new SceneObject("Person", parent).Transform;
        place.SetPositionAndRotation(Position, Rotations.FromEuler(0f, Heading, 0f));
        var figure = new SceneObject("Figure", place);
        var body = Body.Add(figure.Transform, Look.IsWoman);
        body.Skin.Color = Look.Skin;
        Dressing.PutOn(body, [.. Look.Clothes]);
        var animator = figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        figure.AddComponent<LeftHandOnWeapon>();
        var act = AllActs.List.First(one => one.Name == Act);
        figure.AddComponent<ActPlayer>(p => (p.Choose, p.Animator, p.Body, p.HoldsAt) = (() => act, animator, body, Moment));
        return body;
    }
}
