using System.Diagnostics.CodeAnalysis;

namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>
    /// A vehicle's entry for one wheel: the component, the models it moves, and whether it steers and drives. The setters reject a part
    /// that isn't inside its parent part.
    /// </summary>
    public sealed class WheelModule(Vehicle? vehicle)
    {
        /// <summary>Squared size below which bounds count as not measured yet.</summary>
        const float NoSize = 1e-10f;

        public VehicleWheel? Instance;
        public Side side;

        Transform? model;
        Transform? rim;
        Transform? tire;
        Transform? brakeCalliper;
        MeshRenderer? rimEdgeRenderer;
        MeshRenderer? brakeDiscRenderer;
        Bounds bounds;
        Bounds rimBounds;
        Bounds tireBounds;
        DriveTrain driveTrain = VehicleWheel.DriveTrain.Rear;
        bool isSteerWheel;
        bool isMotorWheel;
        bool hideRimEdgePerDefault;
        int rimEdgeMaterialIndex;
        int brakeDiscMaterialIndex;
        Vehicle? vehicle = vehicle;

        public bool IsValid => Owner;
        public bool IsTrailerWheel => Owner is { } owner && owner.IsTrailer;
        public string WheelName => model ? model.Name : "New Wheel";

        Vehicle? Owner
        {
            get
            {
                if (!vehicle && Instance)
                    vehicle = Instance.VehicleInstance;
                return vehicle ? vehicle : null;
            }
        }

        // ---- Models ----

        /// <summary>The model's position in the car determines the side and the axle.</summary>
        public Transform? Model
        {
            get => model;
            set
            {
                model = value;
                if (!model)
                    return;
                side = (Side)MathF.Sign(model.LocalPosition.X);
                driveTrain = model.LocalPosition.Z > 0f ? VehicleWheel.DriveTrain.Front : VehicleWheel.DriveTrain.Rear;
                if (Instance)
                    Instance.ForgetSizes();
                bounds = rimBounds = tireBounds = default;
            }
        }

        public Transform? Rim
        {
            get => rim;
            set
            {
                if (!IsInside(value, model))
                    return;
                rim = value;
                if (Instance)
                    Instance.diameter = 0;
                bounds = rimBounds = default;
            }
        }

        public Transform? Tire
        {
            get => tire;
            set
            {
                if (!IsInside(value, model))
                    return;
                tire = value;
                if (Instance)
                    Instance.radius = Instance.width = 0f;
                bounds = tireBounds = default;
            }
        }

        /// <summary>Glows when the wheel runs on its rim.</summary>
        public MeshRenderer? RimEdgeRenderer
        {
            get => rimEdgeRenderer;
            set
            {
                if (!model || !IsInside(value ? value.Transform : null, rim))
                    return;
                rimEdgeRenderer = value;
                rimEdgeMaterialIndex = 0;
            }
        }

        public MeshRenderer? BrakeDiscRenderer
        {
            get => brakeDiscRenderer;
            set
            {
                if (IsInside(value ? value.Transform : null, model))
                    brakeDiscRenderer = value;
            }
        }

        /// <summary>Must be inside the vehicle, but not inside the wheel, because it doesn't spin.</summary>
        public Transform? BrakeCalliper
        {
            get => brakeCalliper;
            set
            {
                if (!value || !Owner || value.IsChildOf(Owner.Transform))
                    brakeCalliper = value;
            }
        }

        public bool HideRimEdgePerDefault
        {
            get => rimEdgeRenderer && hideRimEdgePerDefault;
            set
            {
                if (!rimEdgeRenderer)
                    return;
                hideRimEdgePerDefault = value;
                rimEdgeRenderer.Enabled = !value;
            }
        }

        public int RimEdgeMaterialIndex
        {
            get => rimEdgeRenderer ? rimEdgeMaterialIndex : 0;
            set => rimEdgeMaterialIndex = Slot(rimEdgeRenderer, value);
        }
        public int BrakeDiscMaterialIndex
        {
            get => brakeDiscRenderer ? brakeDiscMaterialIndex : 0;
            set => brakeDiscMaterialIndex = Slot(brakeDiscRenderer, value);
        }

        // ---- Role ----

        public DriveTrain DriveTrain
        {
            get => IsTrailerWheel ? driveTrain = VehicleWheel.DriveTrain.Rear : driveTrain;
            set
            {
                if (!IsTrailerWheel)
                    driveTrain = value;
            }
        }

        public bool IsSteerWheel
        {
            get => isSteerWheel && CanHaveRole;
            set
            {
                if (CanHaveRole)
                    isSteerWheel = value;
            }
        }
        public bool IsMotorWheel
        {
            get => isMotorWheel && CanHaveRole;
            set
            {
                if (CanHaveRole)
                    isMotorWheel = value;
            }
        }
        public bool IsFrontWheel => DriveTrain == VehicleWheel.DriveTrain.Front;
        public bool IsLeftWheel => side == Side.Left;
        public bool IsRightWheel => side == Side.Right;

        bool CanHaveRole => IsValid && !IsTrailerWheel;

        // ---- Sizes ----

        /// <summary>Bounds of all renderers of the model in its unrotated pose; empty without a model.</summary>
        public Bounds Bounds => model ? Measured(ref bounds, model) : default;

        public Bounds RimBounds => rim ? Measured(ref rimBounds, rim) : Bounds;
        public Bounds TireBounds => tire ? Measured(ref tireBounds, tire) : Bounds;

        static Bounds Measured(ref Bounds bounds, Transform part)
        {
            if (bounds.Center.LengthSquared() < NoSize && bounds.Extents.LengthSquared() < NoSize)
                bounds = Utility.GetObjectBounds(part.SceneObject, false, true);
            return bounds;
        }

        static bool IsInside([NotNullWhen(true)] Transform? part, Transform? whole) => !part || whole && part.IsChildOf(whole);

        static int Slot(MeshRenderer? renderer, int index) =>
            renderer && renderer.SharedMaterials.Length > 1 ? Math.Clamp(index, 0, renderer.SharedMaterials.Length - 1) : 0;

        public static implicit operator bool([NotNullWhen(true)] WheelModule? module) => module is not null;
    }
}
