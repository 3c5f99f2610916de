using System.Numerics;

namespace ZarnTrials;

/// <summary>A person in a picture.</summary>
/// <param name="Act">Name of an act in <see cref="AllActs"/>.</param>
/// <param name="Moment">Time into the act at which the picture is taken, in seconds.</param>
sealed record PhotoPerson(DriverLook Look, Vector3 Position, float Heading, string Act, float Moment = 1f)
{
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
        figure.AddComponent<ActPlayer>(p =>
        {
            p.Choose = () => act;
            p.Animator = animator;
            p.Body = body;
            p.HoldsAt = Moment;
        });
        return body;
    }
}
