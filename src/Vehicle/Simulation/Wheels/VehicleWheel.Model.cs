namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>Degrees per second that a wheel turns for each RPM.</summary>
    const float DegreesPerSecond = 6f;

    const float Radians = MathF.PI / 180f;

    /// <summary>In degrees.</summary>
    [Runtime]
    float wheelRotationFromRPM;

    protected override void OnLateFrame()
    {
        if (!Awaken || !wheelCollider || !vehicleInstance || vehicleInstance.rigidbody is not { } body)
            return;

        wheelCollider.GetGroundHit(out lateHitInfo);
        lateVelocity = body.Velocity;
        lateAngularVelocity = body.AngularVelocity;
        ReadLateSpin();

        if (wheelRenderer && vehicleInstance.IsInSight && Module is { } module)
        {
            PlaceModel(vehicleInstance, module);
            if (Settings.useBrakesHeat)
                HeatBrake(vehicleInstance, module);
            if (Settings is { useDamage: true, useWheelHealth: true })
                GlowRim(module);
        }
        sfx!.Update();
        vfx!.Update();
    }

    void PlaceModel(Vehicle vehicle, WheelModule module)
    {
        var position = wheelCollider!.WorldPosition;
        // Limited to one turn, because a large angle loses precision and the wheel would judder.
        wheelRotationFromRPM = (wheelRotationFromRPM + Time.Delta * LateRPM * DegreesPerSecond) % 360f;
        var steer =
            (Settings.counterSteerType == ToolkitSettings.CounterSteerType.VisualsOnly ? CurrentFakeSteerAngle : CurrentSteerAngle)
            - ToeAngle;
        var steered = Transform.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, steer * Radians);

        Place(module.Model, steered * Quaternion.CreateFromAxisAngle(Vector3.UnitX, wheelRotationFromRPM * Radians));
        Place(module.BrakeCalliper, steered);

        void Place(Transform? model, Quaternion rotation)
        {
            if (!model)
                return;
            model.SetPositionAndRotation(position, rotation);
            if (!Settings.useSuspensionAdjustments)
                return;
            if (CamberAngle != 0f)
                model.RotateAround(wheelCollider.Transform.Position, vehicle.Transform.Forward, CamberAngle);
            if (!Settings.sideOffsetAffectHandling && suspension!.SideOffset != 0f)
                model.Position += Outward(vehicle, steer) * suspension.SideOffset;
        }
    }

    /// <summary>Scales the models to the sizes set for the tire and the brake.</summary>
    void FitModels(WheelModule module)
    {
        if (module.Rim && module.Tire && module.TireBounds.Size.X > 0f)
        {
            var stretch = new Vector3(Width / module.TireBounds.Size.X, 1f, 1f);
            module.Tire.LocalScale *= stretch;
            module.Rim.LocalScale *= stretch;
        }
        if (module.BrakeDiscRenderer is { } disc && disc && brakeModule is not null)
        {
            var size = Utility.GetObjectBounds(disc.SceneObject, false, true).Size;
            if (size.Y > 0f && size.Z > 0f)
            {
                var stretch = new Vector3(1f, brakeModule.Diameter / size.Y, brakeModule.Diameter / size.Z);
                disc.Transform.LocalScale *= stretch;
                if (module.BrakeCalliper)
                    module.BrakeCalliper.LocalScale *= stretch;
            }
            brakeDiscMaterial = OwnMaterial(disc, module.BrakeDiscMaterialIndex);
        }
        if (module.RimEdgeRenderer is not { } edge || !edge)
            return;
        rimEdgeMaterial = OwnMaterial(edge, module.RimEdgeMaterialIndex);
        edge.Enabled = !module.HideRimEdgePerDefault;
    }

    void ForgetModels()
    {
        brakeDiscMaterial = null;
        rimEdgeMaterial = null;
        rimMaterialEmissionColorPropertyName = null;
        if (Module is not { } module)
            return;
        if (module.Rim)
            module.Rim.LocalScale = Vector3.One;
        if (module.Tire)
            module.Tire.LocalScale = Vector3.One;
        if (module.BrakeDiscRenderer)
            module.BrakeDiscRenderer.Transform.LocalScale = Vector3.One;
        if (module.BrakeCalliper)
            module.BrakeCalliper.LocalScale = Vector3.One;
    }

    static Material? OwnMaterial(Renderer renderer, int slot) => renderer.Materials is var own && slot < own.Length ? own[slot] : null;
}
