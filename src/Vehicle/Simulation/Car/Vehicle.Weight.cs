namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>0 over the front axle, 1 over the rear one; and 0 at the bottom, 1 at the roof.</summary>
    [Runtime]
    internal float weightDistribution,
        weightHeight;

    /// <summary>kg.</summary>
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

    /// <summary>Moves the body's centre of mass when the settings or a charger ask for another one.</summary>
    void WeightDistribution()
    {
        var wanted = Stability;
        if (
            wanted.weightDistribution == weightDistribution
            && wanted.weightHeight == weightHeight
            && Turbocharger is not { WeightDistributionDifference: 0f }
            && Supercharger is not { WeightDistributionDifference: 0f }
            && (!rigidbody || rigidbody.CentreOfMass != Vector3.Zero)
        )
            return;

        (weightDistribution, weightHeight) = (wanted.weightDistribution, wanted.weightHeight);
        if (Turbocharger is { IsStock: false } turbo)
            weightDistribution += turbo.WeightDistributionDifference;
        if (Supercharger is { IsStock: false } super)
            weightDistribution += super.WeightDistributionDifference;
        if (!rigidbody || !chassis)
            return;
        rigidbody.CentreOfMass = new(
            0f,
            Utility.Lerp(COMInterval.y.min, COMInterval.y.max, weightHeight),
            Utility.Lerp(COMInterval.x.max, COMInterval.x.min, weightDistribution)
        );
    }

    public void RefreshWeightHeight() => RefreshWeightHeight(Stability);

    public void ResetWeightHeight() => RefreshWeightHeight(Stability);

    /// <summary>Works out a believable height from the car's body and its axles; a car that isn't built yet has none.</summary>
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
