using System.Numerics;
using Rigwork;

namespace ZarnStudios;

/// <summary>From where the player sees the streets, and whither he looks; on the map.</summary>
/// <param name="Lens">Where the picture is taken: behind his car, past corners that hide a thing from the car itself.</param>
/// <param name="LensAhead">Whither it is taken, also while he looks round.</param>
readonly record struct PlayersEye(Vector2 Place, Vector2 Ahead, Vector2 Lens, Vector2 LensAhead)
{
    /// <summary>What lies beside his way counts as so much farther away: he may never see it.</summary>
    const float Sideways = 1.6f;

    /// <summary>The player on foot; none while he drives.</summary>
    static Transform? Walker =>
        Characters.MainPlayer is { Object: { IsDestroyed: false, ActiveInHierarchy: true } walker, Motor.isGetInCar: false }
            ? walker.Transform
            : null;

    /// <summary>Himself, or the car that he drives.</summary>
    public static Transform? Body => Walker ?? VehicleManager.Instance?.PlayerVehicle.Alive()?.Transform;

    /// <summary>At the wheel his car counts: its cameras fly about when he comes, and look round.</summary>
    public static Transform? Now =>
        Walker is not null
        && GP_Environment.Instance is { IsCovered: false }
        && GamePlayManager.Instance.Alive()?.characterCamera.Alive() is { } view
            ? view.Transform
            : Body;

    public static PlayersEye Of(Transform view)
    {
        var lens = Walker is not null ? view : GamePlayManager.Instance.Alive()?.vehicleCamera.Alive()?.Transform ?? view;
        return new(OnMap(view.Position), WayOf(view), OnMap(lens.Position), WayOf(lens));

        static Vector2 WayOf(Transform eye) => Vector2.Normalize(OnMap(eye.Forward) + new Vector2(1e-4f));
    }

    public static Vector2 OnMap(Vector3 place) => new(place.X, place.Z);

    public bool IsBehind(Vector2 place) => Vector2.Dot(place - Place, Ahead) < 0f;

    /// <summary>Who is beside the player's car is behind him, and still in the picture.</summary>
    public bool IsOutOfPicture(Vector2 place) => Vector2.Dot(place - Lens, LensAhead) < 0f;

    /// <summary>Houses hide it, and what stands so many metres beside it.</summary>
    public bool IsHidden(SightLines sights, Vector2 place, float beside) =>
        sights.IsHidden(Place, place, beside) && sights.IsHidden(Lens, place, beside);

    /// <summary>Metres until he is there, roughly.</summary>
    public float To(Vector2 place)
    {
        var way = place - Place;
        return new Vector2(Vector2.Dot(way, Ahead), (way.X * Ahead.Y - way.Y * Ahead.X) * Sideways).Length();
    }
}
