namespace Rigwork.Base;

public partial class VehicleEngine
{
    /// <summary>Generates a car's power and torque curves over engine speed from a few figures.</summary>
    public readonly struct CurveSheet(Vehicle.BehaviourModule behaviour)
    {
        const float SampleEveryRPM = 500f;

        public readonly Vehicle.BehaviourModule behaviour = behaviour;

        public CurveSheet(Vehicle vehicle)
            : this(vehicle.Behaviour) { }

        /// <summary>Returns power in hp over RPM. The curve is empty without a valid engine.</summary>
        public AnimationCurve GetPowerCurve()
        {
            var curve = new AnimationCurve();
            if (behaviour.Engine is not { IsValid: true } engine)
                return curve;

            float peakRPM = behaviour.PeakPowerRPM;
            float power = behaviour.Power;
            curve.AddKey(0f, 0f);
            curve.AddKey(peakRPM, power);
            curve.AddKey(engine.maximumRPM, engine.isElectric ? power : 0f);
            if (engine.isElectric)
                curve.MoveKey(1, new(peakRPM, power, EvaluateTangent(curve[1], curve[0]), 0f));
            return curve;
        }

        /// <summary>Returns torque in N·m over RPM, derived from the car's power curve or from its torque figures alone.</summary>
        public AnimationCurve GetTorqueCurve(bool powerCurveDependent)
        {
            if (behaviour.Engine is not { IsValid: true } engine)
                return new AnimationCurve();
            if (powerCurveDependent)
                return FromPower(engine);
            if (engine.isElectric)
                return Electric(engine);
            return Combustion(engine);
        }

        public static float MaxValueInCurve(AnimationCurve curve)
        {
            var max = 0f;
            foreach (var key in curve.Keys)
                max = MathF.Max(max, key.Value);
            return max;
        }

        /// <summary>Returns the slope from one key to another with its sign reversed: negative where the value rises.</summary>
        public static float EvaluateTangent(CurveKey origin, CurveKey destination)
        {
            float rise = destination.Value - origin.Value;
            float run = MathF.Abs(destination.Time - origin.Time);
            return run > 0f ? -rise / run : 0f;
        }

        AnimationCurve FromPower(VehicleEngine engine)
        {
            var power = behaviour.PowerCurve;
            var max = engine.maximumRPM;
            var times = new List<float>();
            for (var rpm = SampleEveryRPM; rpm < max; rpm += SampleEveryRPM)
                times.Add(rpm);
            var peak = 0;
            var maxPull = float.NegativeInfinity;
            for (var i = 0; i < times.Count; i++)
                if (Pull(times[i]) >= maxPull)
                    (peak, maxPull) = (i, Pull(times[i]));
            times.Add(max);

            float peakRPM = times[peak];
            float wantedRPM = behaviour.PeakTorqueRPM;
            var scale = maxPull > 0f ? behaviour.Torque / maxPull : 0f;
            var keys = new CurveKey[times.Count];
            for (var i = 0; i < keys.Length; i++)
            {
                // The sample at the peak gets exactly the rated torque.
                var value = i == peak ? behaviour.Torque : scale * Pull(times[i]);
                keys[i] = new(Moved(times[i], i), value);
            }

            var curve = new AnimationCurve();
            curve.AddKey(0f, engine.isElectric ? behaviour.Torque : 0f);
            for (var i = 0; i < keys.Length; i++)
                curve.AddKey(
                    keys[i] with
                    {
                        InTangent = i == 0 ? 0f : Falling(keys[i], keys[i - 1]),
                        OutTangent = i == keys.Length - 1 ? 0f : Falling(keys[i], keys[i + 1]),
                    }
                );
            return curve;

            float Pull(float rpm) => power.Evaluate(rpm) * HorsepowerConstant / MathF.Max(rpm, 1f);

            // Stretches both sides of the curve to move the peak to the wanted engine speed.
            float Moved(float time, int index)
            {
                if (peakRPM == wantedRPM)
                    return time;
                return index < peak
                    ? wantedRPM * Utility.InverseLerp(0f, peakRPM, time)
                    : Utility.Lerp(wantedRPM, max, Utility.InverseLerp(peakRPM, max, time));
            }

            static float Falling(CurveKey key, CurveKey neighbor) => -MathF.Abs(EvaluateTangent(key, neighbor));
        }

        AnimationCurve Electric(VehicleEngine engine)
        {
            float torque = behaviour.Torque;
            float peakRPM = behaviour.PeakTorqueRPM;
            CurveKey middle = new(peakRPM, torque);
            CurveKey last = new(engine.maximumRPM, 0f);
            return new(new CurveKey(0f, torque), middle with { OutTangent = -EvaluateTangent(middle, last) }, last);
        }

        AnimationCurve Combustion(VehicleEngine engine)
        {
            var curve = new AnimationCurve();
            curve.AddKey(0f, 0f);
            curve.AddKey(engine.minimumRPM, behaviour.Torque * 0.5f);
            curve.AddKey(behaviour.PeakTorqueRPM, behaviour.Torque);
            curve.AddKey(
                engine.overRevRPM,
                curve.Evaluate(MathF.Max(MathF.Min(engine.overRevRPM, 1.5f * engine.minimumRPM), engine.minimumRPM))
            );
            curve.AddKey(engine.maximumRPM, 0f);
            return curve;
        }
    }
}
