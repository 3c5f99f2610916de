namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Position of the center of mass: 0 is above the front axle, 1 above the rear one.</summary>
    [Runtime]
    internal float weightDistribution;

    /// <summary>Height of the center of mass: 0 is the bottom, 1 the roof.</summary>
    [Runtime]
    internal float weightHeight;

    /// <summary>In kg.</summary>
    public float ChassisWeight => IsTrailer ? trailerInstance!.Behaviour.CurbWeight : Behaviour.CurbWeight;

    public float WheelsWeight
    {
        get
        {
            var sum = 0f;
            foreach (var wheel in wheels)
                if (wheel.Instance)
                    sum += wheel.Instance.mass;
            return sum;
        }
    }

    public float AdditionalWeight
    {
        get
        {
            if (HasInternalErrors)
                return 0f;
            var sum = Settings.useWheelsMass ? WheelsWeight : 0f;
            if (Settings.useEngineMass && Engine is { } one)
                sum += one.mass;
            return sum;
        }
    }

    /// <summary>Moves the center of mass if the settings or a charger require it.</summary>
    void WeightDistribution()
    {
        var wanted = Stability;
        if (
            wanted.weightDistribution == weightDistribution
            && wanted.weightHeight == weightHeight
            && Turbocharger is not { WeightDistributionDifference: 0f }
            && Supercharger is not { WeightDistributionDifference: 0f }
            && (!rigidbody || rigidbody.CenterOfMass != Vector3.Zero)
        )
            return;

        weightDistribution = wanted.weightDistribution;
        weightHeight = wanted.weightHeight;
        if (Turbocharger is { IsStock: false } turbo)
            weightDistribution += turbo.WeightDistributionDifference;
        if (Supercharger is { IsStock: false } super)
            weightDistribution += super.WeightDistributionDifference;
        if (!rigidbody || !chassis)
            return;
        rigidbody.CenterOfMass = new(
            0f,
            Utility.Lerp(COMInterval.y.min, COMInterval.y.max, weightHeight),
            Utility.Lerp(COMInterval.x.max, COMInterval.x.min, weightDistribution)
        );
    }

    public void RefreshWeightHeight() => RefreshWeightHeight(Stability);

    public void ResetWeightHeight() => RefreshWeightHeight(Stability);

    /// <summary>
    /// Calculates a plausible height of the center of mass from the body and the axles. Does nothing if the car isn't built yet.
    /// </summary>
    public void RefreshWeightHeight(StabilityModule stability)
    {
        RefreshWheels();
        RefreshBounds();
        if (IsEmpty(bounds))
            return;
        var height = Utility.Average(Bounds.Extents.Y, Utility.Average(FrontWheelsLocalPosition.Y, RearWheelsLocalPosition.Y));
        weightHeight = Utility.InverseLerp(COMInterval.y.min, COMInterval.y.max, height);
        stability.WeightHeight = weightHeight;
    }
}
