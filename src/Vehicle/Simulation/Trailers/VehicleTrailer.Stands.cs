namespace Rigwork.Core;

public partial class VehicleTrailer
{
    /// <summary>Squared distance below which two positions count as equal.</summary>
    const float SamePlace = 1e-10f;

    /// <summary>Dot product of two rotations above which they count as equal.</summary>
    const float SameRotation = 0.999999f;

    Transform? stands;
    Vector3 standsIdleLocalPosition;
    Vector3 standsLiftedLocalPosition;
    Quaternion standsIdleLocalRotation;
    Quaternion standsLiftedLocalRotation;
    float standsLiftTime = 2f;

    [Runtime]
    float standsLiftPositionFactor;

    [Runtime]
    float standsLiftRotationFactor;

    [Runtime]
    public bool LiftStands { get; set; }

    /// <summary>
    /// Must be part of the chassis. Assign the stands while they are lowered, because their current pose is stored as the lowered one.
    /// </summary>
    public Transform? Stands
    {
        get => stands;
        set
        {
            if (value && !(chassis && value.IsChildOf(chassis.Transform)))
                return;
            stands = value;
            if (stands)
            {
                standsIdleLocalPosition = stands.LocalPosition;
                standsIdleLocalRotation = stands.LocalRotation;
            }
        }
    }

    public Vector3 StandsIdleLocalPosition
    {
        get => stands ? standsIdleLocalPosition : Vector3.Zero;
        set
        {
            standsIdleLocalPosition = value;
            if (stands)
                stands.LocalPosition = value;
        }
    }

    public Quaternion StandsIdleLocalRotation
    {
        get => stands ? standsIdleLocalRotation : default;
        set
        {
            standsIdleLocalRotation = value;
            if (stands)
                stands.LocalRotation = value;
        }
    }

    /// <summary>Position of the lifted stands. The lowered position if none has been set; zero without stands.</summary>
    public Vector3 StandsLiftedLocalPosition
    {
        get
        {
            if (!stands)
                return Vector3.Zero;
            return standsLiftedLocalPosition != Vector3.Zero ? standsLiftedLocalPosition : standsIdleLocalPosition;
        }
        set
        {
            if (stands)
                standsLiftedLocalPosition = value;
        }
    }

    /// <summary>Rotation of the lifted stands. The lowered rotation if none has been set; all zero without stands.</summary>
    public Quaternion StandsLiftedLocalRotation
    {
        get
        {
            if (!stands)
                return default;
            return standsLiftedLocalRotation != default ? standsLiftedLocalRotation : standsIdleLocalRotation;
        }
        set
        {
            if (stands)
                standsLiftedLocalRotation = value;
        }
    }

    /// <summary>In seconds.</summary>
    public float StandsLiftTime
    {
        get => stands ? standsLiftTime : 0f;
        set
        {
            if (stands)
                standsLiftTime = value;
        }
    }

    bool DoStandsMove => Vector3.DistanceSquared(StandsIdleLocalPosition, StandsLiftedLocalPosition) >= SamePlace;
    bool DoStandsTurn => MathF.Abs(Quaternion.Dot(StandsIdleLocalRotation, StandsLiftedLocalRotation)) <= SameRotation;
    bool AreStandsLowering => stands && (DoStandsMove && standsLiftPositionFactor > 0f || DoStandsTurn && standsLiftRotationFactor > 0f);

    void ResetStands()
    {
        LiftStands = false;
        standsLiftPositionFactor = standsLiftRotationFactor = 0f;
        PlaceStands();
    }

    void StartStands()
    {
        if (!stands)
            return;
        var isLinked = (bool)Joint.ConnectedVehicle;
        standsLiftPositionFactor = isLinked || !DoStandsMove ? 1f : 0f;
        standsLiftRotationFactor = isLinked || !DoStandsTurn ? 1f : 0f;
        LiftStands = standsLiftPositionFactor == 1f && standsLiftRotationFactor == 1f;
        PlaceStands();
    }

    void MoveStands(float seconds)
    {
        if (!stands)
            return;
        var target = LiftStands ? 1f : 0f;
        if (standsLiftPositionFactor == target && standsLiftRotationFactor == target)
            return;
        var step = standsLiftTime > 0f ? seconds / standsLiftTime : 1f;
        standsLiftPositionFactor = Utility.MoveTowards(standsLiftPositionFactor, target, step);
        standsLiftRotationFactor = Utility.MoveTowards(standsLiftRotationFactor, target, step);
        PlaceStands();
    }

    void PlaceStands()
    {
        if (!stands)
            return;
        if (DoStandsMove)
            stands.LocalPosition = Vector3.Lerp(StandsIdleLocalPosition, StandsLiftedLocalPosition, standsLiftPositionFactor);
        if (DoStandsTurn)
            stands.LocalRotation = Utility.Lerp(StandsIdleLocalRotation, StandsLiftedLocalRotation, standsLiftRotationFactor);
    }
}
