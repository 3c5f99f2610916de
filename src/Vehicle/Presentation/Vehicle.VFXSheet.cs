namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Flames of a car: a pop of its exhaust, and nitrous as long as it burns.</summary>
    public sealed partial class VFXSheet
    {
        readonly Vehicle vehicle;
        readonly ParticleSystem[] exhaustFlames = [], NOSFlames = [];

        public VFXSheet(Vehicle vehicle)
        {
            this.vehicle = vehicle;
            if (HasInternalErrors || !Settings.useParticleSystems || vehicle.IsTrailer || vehicle.IsElectric || !vehicle.chassis) return;
            if (vehicle.VFXParent) DestroyNow(vehicle.VFXParent.SceneObject);
            vehicle.VFXParent = new SceneObject("VisualEffects", vehicle.chassis.Transform).Transform;
            exhaustFlames = AtExhausts(Settings.exhaustFlame);
            NOSFlames = AtExhausts(Settings.NOSFlame);
        }

        ParticleSystem[] AtExhausts(ParticleSystem? template)
        {
            if (!template) return [];
            List<ParticleSystem> flames = [];
            foreach (var exhaust in vehicle.Exhausts)
            {
                Add(exhaust, exhaust.localPosition);
                if (exhaust.hasTwin) Add(exhaust, exhaust.localPosition * new Vector3(-1f, 1f, 1f));
            }
            return [.. flames];

            void Add(VehicleExhaust exhaust, Vector3 place)
            {
                var flame = SceneObject.Instantiate(template, vehicle.VFXParent);
                (flame.Transform.LocalPosition, flame.Transform.LocalRotation) =
                    (place, Rotations.FromEuler(exhaust.localEulerAngles) * Rotations.FromEuler(0f, 180f, 0f));
                flames.Add(flame);
            }
        }

        public void Update() { }

        public void EmitNOSFlames(bool emit)
        {
            foreach (var flame in NOSFlames)
                if (flame && flame.IsPlaying != emit)
                {
                    if (emit) flame.Play();
                    else flame.Stop();
                }
        }

        public void ShootExhaustFlames()
        {
            foreach (var flame in exhaustFlames)
            {
                if (!flame) continue;
                flame.Stop();
                flame.Play();
            }
        }
    }
}
