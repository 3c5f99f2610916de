namespace Rigwork.Core;

public partial class VehicleDifferential
{
    /// <summary>
    /// A fully stiff locking differential gives its slower output half of the torque, plus this share of it per rad/s of speed difference.
    /// </summary>
    const float LockingShare = 10f;

    public delegate void SplitTorque(
        float inputTorque,
        float angularVelocityA,
        float angularVelocityB,
        float inertiaA,
        float inertiaB,
        float deltaTime,
        float biasAB,
        float stiffness,
        float powerRamp,
        float coastRamp,
        float slipTorque,
        out float outputTorqueA,
        out float outputTorqueB
    );

    public static void OpenTorqueSplit(
        float inputTorque,
        float angularVelocityA,
        float angularVelocityB,
        float inertiaA,
        float inertiaB,
        float deltaTime,
        float biasAB,
        float stiffness,
        float powerRamp,
        float coastRamp,
        float slipTorque,
        out float outputTorqueA,
        out float outputTorqueB
    ) => (outputTorqueA, outputTorqueB) = ((1f - biasAB) * inputTorque, biasAB * inputTorque);

    /// <summary>Pulls both outputs toward their common speed.</summary>
    public static void LockingTorqueSplit(
        float inputTorque,
        float angularVelocityA,
        float angularVelocityB,
        float inertiaA,
        float inertiaB,
        float deltaTime,
        float biasAB,
        float stiffness,
        float powerRamp,
        float coastRamp,
        float slipTorque,
        out float outputTorqueA,
        out float outputTorqueB
    )
    {
        if (Utility.Approximately(stiffness, 0f))
        {
            outputTorqueA = (1f - biasAB) * inputTorque;
            outputTorqueB = biasAB * inputTorque;
            return;
        }
        var common = (inertiaA * angularVelocityA + inertiaB * angularVelocityB) / (inertiaA + inertiaB);
        var limit = MathF.Abs(inputTorque);
        var correctionA = Utility.Limit((common - angularVelocityA) * inertiaA * stiffness, -limit, limit);
        var correctionB = Utility.Limit((common - angularVelocityB) * inertiaB * stiffness, -limit, limit);
        var shareA = Utility.Clamp01((angularVelocityB - angularVelocityA) * LockingShare * stiffness + 0.5f);
        outputTorqueA = correctionA + shareA * inputTorque;
        outputTorqueB = correctionB + (1f - shareA) * inputTorque;
    }

    /// <summary>Moves up to half of the torque from the faster output to the slower one.</summary>
    public static void LSDTorqueSplit(
        float inputTorque,
        float angularVelocityA,
        float angularVelocityB,
        float inertiaA,
        float inertiaB,
        float deltaTime,
        float biasAB,
        float stiffness,
        float powerRamp,
        float coastRamp,
        float slipTorque,
        out float outputTorqueA,
        out float outputTorqueB
    )
    {
        if (Utility.Approximately(slipTorque, 0f) || Utility.Approximately(powerRamp, 0f) && Utility.Approximately(coastRamp, 0f))
        {
            outputTorqueA = (1f - biasAB) * inputTorque;
            outputTorqueB = biasAB * inputTorque;
            return;
        }
        var ramp = inputTorque < 0f ? coastRamp : powerRamp;
        var sum = MathF.Abs(angularVelocityA) + MathF.Abs(angularVelocityB);
        var difference = sum == 0f ? 0f : (angularVelocityA - angularVelocityB) / sum;
        var half = MathF.Abs(inputTorque) * 0.5f;
        var moved = Utility.Limit(ramp * difference * stiffness * slipTorque, -half, half);
        outputTorqueA = inputTorque * 0.5f - moved;
        outputTorqueB = inputTorque * 0.5f + moved;
    }
}
