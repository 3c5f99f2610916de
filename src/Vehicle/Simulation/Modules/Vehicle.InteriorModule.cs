namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>The dashboard: steering wheel, needles and lamps.</summary>
    public sealed partial class InteriorModule(Vehicle vehicle)
    {
        /// <summary>Handbrake position above which its lamp lights.</summary>
        const float HandbrakeLampThreshold = 0.05f;

        readonly Vehicle vehicle = vehicle;
        ComponentModule? steeringWheel;
        ComponentModule? rpmNeedle;
        ComponentModule? speedNeedle;
        ComponentModule? fuelNeedle;
        LightModule? indicatorLeft;
        LightModule? indicatorRight;
        LightModule? handbrake;

        public bool IsValid => vehicle;

        public ComponentModule SteeringWheel => steeringWheel ??= new(vehicle.Steering.maximumSteerAngle);
        public ComponentModule RPMNeedle => rpmNeedle ??= new(vehicle.Engine?.maximumRPM ?? 1f);
        public ComponentModule SpeedNeedle => speedNeedle ??= new(vehicle.TopSpeed);
        public ComponentModule FuelNeedle => fuelNeedle ??= new(vehicle.Behaviour.fuelCapacity);
        public LightModule IndicatorLeft => indicatorLeft ??= new();
        public LightModule IndicatorRight => indicatorRight ??= new();
        public LightModule Handbrake => handbrake ??= new();

        public void Restart()
        {
            if (!ToolkitBehaviour.Settings.useInterior)
                return;
            SteeringWheel.Restart();
            RPMNeedle.Restart();
            SpeedNeedle.Restart();
            FuelNeedle.Restart();
            IndicatorLeft.Restart();
            IndicatorRight.Restart();
            Handbrake.Restart();
        }

        /// <summary>Called late in each frame in which a camera may show the car.</summary>
        public void Update()
        {
            // The N key restarts the dashboard, so that it also uses parts that were assigned since the start. Players press N for nitro,
            // but don't notice the restart.
            if (Game.Current.Input[Key.N].WentDown)
                Restart();
            if (!ToolkitBehaviour.Settings.useInterior || !IsValid)
                return;

            ref readonly var stats = ref vehicle.Stats;
            SteeringWheel.Show(stats.rawSteerAngle, vehicle.Steering.maximumSteerAngle);
            RPMNeedle.Show(stats.engineRPM, vehicle.Engine?.maximumRPM ?? 1f);
            SpeedNeedle.Show(MathF.Abs(stats.averageMotorWheelsSpeed), vehicle.TopSpeed);
            var capacity = vehicle.Behaviour.fuelCapacity;
            FuelNeedle.Show(ToolkitBehaviour.Settings.useFuelSystem ? MathF.Abs(stats.fuelTank) : capacity, capacity);

            IndicatorLeft.Illuminate(stats.isSignalLeftLightsOn);
            IndicatorRight.Illuminate(stats.isSignalRightLightsOn);
            Handbrake.Illuminate(vehicle.Inputs.Handbrake >= HandbrakeLampThreshold);
        }
    }
}
