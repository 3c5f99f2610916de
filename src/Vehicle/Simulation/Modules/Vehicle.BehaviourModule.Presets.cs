namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class BehaviourModule
    {
        // A preset is remembered by its name; the index follows when the settings' list changes.
        string engineName = "", turbochargerName = "", superchargerName = "";
        int engineIndex, turbochargerIndex, superchargerIndex;
        [Runtime] VehicleEngine? engine;
        [Runtime] VehicleCharger? turbocharger, supercharger;

        Aspiration aspiration;
        bool isTurbocharged, isSupercharged;

        public bool IsTurbocharged => isTurbocharged;
        public bool IsSupercharged => isSupercharged;

        /// <summary>Forgets which chargers were chosen by place; their names stay.</summary>
        public Aspiration Aspiration
        {
            get => aspiration;
            set
            {
                aspiration = value;
                isTurbocharged = value is Aspiration.Turbocharger or Aspiration.Mix;
                isSupercharged = value is Aspiration.Supercharger or Aspiration.Mix;
                turbochargerIndex = superchargerIndex = -1;
            }
        }

        // ---- Engine ----

        /// <summary>Place in the settings' list; −1 for none.</summary>
        public int EngineIndex
        {
            get
            {
                if (ToolkitBehaviour.HasInternalErrors) return engineIndex;
                var engines = ToolkitBehaviour.Settings.Engines;
                if (engineName == "")
                {
                    if (engineIndex >= 0 && engineIndex < engines.Length) engineName = engines[engineIndex].name;
                }
                else if (engine is null || engine.name != engineName)
                {
                    var found = Array.FindIndex(engines, e => e.name == engineName);
                    if (found >= 0) (engineIndex, engine) = (found, engines[found]);
                }
                return engineIndex;
            }
            set
            {
                if (!vehicle || ToolkitBehaviour.HasInternalErrors || value < 0 || value == EngineIndex) return;
                var engines = ToolkitBehaviour.Settings.Engines;
                if (value >= engines.Length || !engines[value].IsValid) return;
                (engineIndex, engine, engineName) = (value, engines[value], engines[value].name);
                RegenerateCurves();
            }
        }

        public VehicleEngine? Engine
        {
            get
            {
                if (ToolkitBehaviour.HasInternalErrors || EngineIndex < 0 || engineIndex >= ToolkitBehaviour.Settings.Engines.Length)
                {
                    engineIndex = -1;
                    return engine = null;
                }
                return engine = ToolkitBehaviour.Settings.Engines[engineIndex];
            }
        }

        // ---- Chargers ----

        public int TurbochargerIndex
        {
            get => IndexOf(VehicleCharger.ChargerType.Turbocharger, isTurbocharged, ref turbochargerIndex, ref turbochargerName, ref turbocharger);
            set => Choose(VehicleCharger.ChargerType.Turbocharger, value, ref turbochargerIndex, ref turbochargerName, ref turbocharger, ref turbochargerWeight);
        }

        public int SuperchargerIndex
        {
            get => IndexOf(VehicleCharger.ChargerType.Supercharger, isSupercharged, ref superchargerIndex, ref superchargerName, ref supercharger);
            set => Choose(VehicleCharger.ChargerType.Supercharger, value, ref superchargerIndex, ref superchargerName, ref supercharger, ref superchargerWeight);
        }

        public VehicleCharger? Turbocharger => At(TurbochargerIndex, ref turbochargerIndex, ref turbochargerName, ref turbocharger);
        public VehicleCharger? Supercharger => At(SuperchargerIndex, ref superchargerIndex, ref superchargerName, ref supercharger);

        static int IndexOf(VehicleCharger.ChargerType type, bool isFitted, ref int index, ref string name, ref VehicleCharger? charger)
        {
            if (!isFitted || ToolkitBehaviour.HasInternalErrors) return -1;
            var chargers = ToolkitBehaviour.Settings.Chargers;
            if (name == "")
            {
                if (index < 0 || index >= chargers.Length) index = Math.Max(Array.FindIndex(chargers, c => c.type == type), 0);
                if (index < chargers.Length) (name, charger) = (chargers[index].name, chargers[index]);
            }
            else if (charger is null || charger.name != name)
            {
                var wanted = name;
                index = Array.FindIndex(chargers, c => c.name == wanted);
                if (index >= 0) charger = chargers[index];
            }
            return index;
        }

        static VehicleCharger? At(int resolved, ref int index, ref string name, ref VehicleCharger? charger)
        {
            if (ToolkitBehaviour.HasInternalErrors || resolved < 0 || resolved >= ToolkitBehaviour.Settings.Chargers.Length)
            {
                if (resolved != -1) index = -1;
                return charger = null;
            }
            charger = ToolkitBehaviour.Settings.Chargers[resolved];
            name = charger.name;
            return charger;
        }

        static void Choose(VehicleCharger.ChargerType type, int value, ref int index, ref string name, ref VehicleCharger? charger, ref float weight)
        {
            if (ToolkitBehaviour.HasInternalErrors) return;
            var chargers = ToolkitBehaviour.Settings.Chargers;
            if (value < 0 || value >= chargers.Length) throw new IndexOutOfRangeException($"There is no charger {value}.");
            if (chargers[value].type != type) throw new InvalidCastException($"Cannot assign a non-{type.ToString().ToLowerInvariant()} index");
            (index, charger, name) = (value, chargers[value], chargers[value].name);
            weight = AddedMass(charger);
        }
    }
}
