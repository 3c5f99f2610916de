namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class InteriorModule
    {
        /// <summary>A part that rotates with a value: a needle or the steering wheel. Angles are in degrees.</summary>
        public sealed class ComponentModule(float fullScale)
        {
            public Transform? transform;
            public Utility.Axis3 rotationAxis = Utility.Axis3.Z;

            /// <summary>Whether this part uses its own full-scale value, <see cref="Target"/>, instead of the car's.</summary>
            public bool overrideTarget;

            float startAngle;
            float targetAngle = 180f;
            float target = Utility.AtLeast(fullScale, 1f);

            [Runtime]
            Vector3 orgEulerAngles;

            [Runtime]
            bool awaken;

            public float StartAngle
            {
                get => startAngle;
                set => startAngle = Utility.Limit(value, -360f, 360f);
            }

            /// <summary>Angle at the full-scale value.</summary>
            public float TargetAngle
            {
                get => targetAngle;
                set => targetAngle = Utility.Limit(value, -360f, 360f);
            }

            public float Target
            {
                get => target;
                set => target = Utility.AtLeast(value, 1f);
            }

            public void Restart()
            {
                awaken = false;
                if (!transform)
                    return;
                Initialize();
                orgEulerAngles = transform.LocalEulerAngles;
                awaken = true;
            }

            /// <summary>Restores the original pose. Otherwise, the next start would take the rotated pose for the original one.</summary>
            public void Initialize()
            {
                if (transform && orgEulerAngles != Vector3.Zero)
                    transform.LocalEulerAngles = orgEulerAngles;
                orgEulerAngles = Vector3.Zero;
            }

            /// <summary>Angle that was last set. Unlike the transform's pose, it includes full turns.</summary>
            [Runtime]
            public float Angle { get; private set; }

            public void SetRotation(float angle)
            {
                Angle = angle;
                if (!awaken || !transform)
                    return;
                var axis = rotationAxis switch
                {
                    Utility.Axis3.X => Vector3.UnitX,
                    Utility.Axis3.Y => Vector3.UnitY,
                    _ => Vector3.UnitZ,
                };
                transform.LocalEulerAngles = orgEulerAngles + angle * axis;
            }

            internal void Show(float value, float vehicleFullScale) =>
                SetRotation(Utility.LerpUnclamped(startAngle, targetAngle, value / (overrideTarget ? target : vehicleFullScale)));
        }

        /// <summary>A lamp on the dashboard.</summary>
        public sealed class LightModule
        {
            const string EmissionColor = "_EmissionColor";

            public MeshRenderer? renderer;
            public Color emissionColor;
            int materialIndex;

            [Runtime]
            bool awaken;

            [Runtime]
            bool state;

            /// <summary>−1 if the renderer has no such material.</summary>
            public int MaterialIndex
            {
                get => renderer && materialIndex < renderer.SharedMaterials.Length ? materialIndex : -1;
                set
                {
                    if (!renderer)
                        return;
                    var index = Math.Clamp(value, 0, Math.Max(renderer.SharedMaterials.Length - 1, 0));
                    if (index < renderer.SharedMaterials.Length && renderer.SharedMaterials[index])
                        materialIndex = index;
                }
            }

            public void Restart() => awaken = MaterialIndex >= 0;

            public void Illuminate(bool state)
            {
                if (!awaken || this.state == state || MaterialIndex < 0)
                    return;
                this.state = state;
                renderer!.Materials[materialIndex]?.SetColor(EmissionColor, state ? emissionColor : Color.Black);
            }
        }
    }
}
