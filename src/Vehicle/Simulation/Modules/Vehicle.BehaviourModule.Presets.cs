/*
 * Links the car to its engine and charger presets in the settings, which are stored by name with
 * an index as a shortcut. Reading an index checks that the preset there still has the remembered
 * name, and searches by name if not, so the getters can write to the fields. Engine, Turbocharger
 * and Supercharger go through these getters and return null when there is no such preset.
 * Aspiration decides which chargers count as fitted, and a charger's index reads −1 while it is
 * not.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class BehaviourModule
    {
        // Presets are identified by name. The index is corrected when the settings' list changes.
        string engineName = "";
        string turbochargerName = "";
        string superchargerName = "";
        int engineIndex;
        int turbochargerIndex;
        int superchargerIndex;

        Aspiration aspiration;
        bool isTurbocharged;
        bool isSupercharged;

        public bool IsTurbocharged => isTurbocharged;
        public bool IsSupercharged => isSupercharged;

        /// <summary>Setting this resets the chargers' indexes, but not their names.</summary>
        public Aspiration Aspiration
        {
            get => aspiration;
            set
            {
                aspiration = value;
                isTurbocharged = value is Aspiration.Turbocharger or Aspiration.Mix;
                isSupercharged = value is Aspiration.Supercharger or Aspiration.Mix;
                // The kept names bring the old chargers back: going from Turbocharger to Natural
                // and back makes IndexOf search for the remembered name. With no name yet, it
                // takes the first charger of the type.
                turbochargerIndex = superchargerIndex = -1;
            }
        }

        // ---- Engine ----

        /// <summary>Index into the settings' engines; −1 for none.</summary>
        public int EngineIndex
        {
            get
            {
                // The settings cannot be consulted now, so the stored index is returned unchecked.
                if (ToolkitBehaviour.HasInternalErrors)
                    return engineIndex;
                var engines = ToolkitBehaviour.Settings.Engines;
                // No name yet: the preset at the stored index, at first 0, becomes the remembered
                // one.
                if (engineName == "")
                {
                    if (engineIndex >= 0 && engineIndex < engines.Length)
                        engineName = engines[engineIndex].name;
                }
                else if (engineIndex < 0 || engineIndex >= engines.Length || engines[engineIndex].name != engineName)
                {
                    // With engines A, B, C and B chosen, the index is 1. If A is removed, index 1
                    // holds C, the names differ, and the search moves the index to 0. If the name
                    // is gone, the old index stays.
                    var found = Array.FindIndex(engines, e => e.name == engineName);
                    if (found >= 0)
                        engineIndex = found;
                }
                return engineIndex;
            }
            set
            {
                // Invalid values are ignored without an error, unlike those for the chargers.
                // Choosing the current engine again does nothing, so it does not rebuild the
                // curves.
                if (!vehicle || ToolkitBehaviour.HasInternalErrors || value < 0 || value == EngineIndex)
                    return;
                var engines = ToolkitBehaviour.Settings.Engines;
                if (value >= engines.Length || !engines[value].IsValid)
                    return;
                engineIndex = value;
                engineName = engines[value].name;
                // Must follow the assignments above, because the curves are generated from the
                // engine that the new index selects.
                RegenerateCurves();
            }
        }

        public VehicleEngine? Engine =>
            !ToolkitBehaviour.HasInternalErrors && EngineIndex is >= 0 and var index && index < ToolkitBehaviour.Settings.Engines.Length
                ? ToolkitBehaviour.Settings.Engines[index]
                : null;

        // ---- Chargers ----

        public int TurbochargerIndex
        {
            get => IndexOf(VehicleCharger.ChargerType.Turbocharger, isTurbocharged, ref turbochargerIndex, ref turbochargerName);
            set =>
                Choose(VehicleCharger.ChargerType.Turbocharger, value, ref turbochargerIndex, ref turbochargerName, ref turbochargerWeight);
        }

        public int SuperchargerIndex
        {
            get => IndexOf(VehicleCharger.ChargerType.Supercharger, isSupercharged, ref superchargerIndex, ref superchargerName);
            set =>
                Choose(VehicleCharger.ChargerType.Supercharger, value, ref superchargerIndex, ref superchargerName, ref superchargerWeight);
        }

        public VehicleCharger? Turbocharger => ChargerAt(TurbochargerIndex);
        public VehicleCharger? Supercharger => ChargerAt(SuperchargerIndex);

        /// <summary>A separate method, because its lambda would make <see cref="IndexOf"/> allocate memory in every step.</summary>
        static int FirstOf(VehicleCharger[] chargers, VehicleCharger.ChargerType type) =>
            Math.Max(Array.FindIndex(chargers, c => c.type == type), 0);

        /// <summary>
        /// Works on the caller's fields through the ref parameters, so a corrected index is kept
        /// and the next call finds it at once.
        /// </summary>
        static int IndexOf(VehicleCharger.ChargerType type, bool isFitted, ref int index, ref string name)
        {
            if (!isFitted || ToolkitBehaviour.HasInternalErrors)
                return -1;
            var chargers = ToolkitBehaviour.Settings.Chargers;
            if (name == "")
            {
                if (index < 0 || index >= chargers.Length)
                    index = FirstOf(chargers, type);
                // An empty list leaves the name empty and returns 0, which ChargerAt turns into
                // null.
                if (index < chargers.Length)
                    name = chargers[index].name;
            }
            else if (index < 0 || index >= chargers.Length || chargers[index].name != name)
            {
                // A lambda cannot capture a ref parameter, hence the copy. Declaring it in this
                // branch also limits the allocation to calls that really search.
                var wanted = name;
                // Becomes −1 if the name is gone. The name is kept, so the charger is found again
                // once the settings contain it.
                index = Array.FindIndex(chargers, c => c.name == wanted);
            }
            return index;
        }

        /// <summary>
        /// IndexOf returns −1 during internal errors, and testing the index first then keeps this
        /// from reading the settings.
        /// </summary>
        static VehicleCharger? ChargerAt(int index) =>
            index >= 0 && index < ToolkitBehaviour.Settings.Chargers.Length ? ToolkitBehaviour.Settings.Chargers[index] : null;

        /// <summary>
        /// All checks come before the first write, so an exception leaves the previous choice
        /// intact. Whether the type is fitted is not checked: the index is stored, but reads as −1
        /// until Aspiration includes it.
        /// </summary>
        static void Choose(VehicleCharger.ChargerType type, int value, ref int index, ref string name, ref float weight)
        {
            if (ToolkitBehaviour.HasInternalErrors)
                return;
            var chargers = ToolkitBehaviour.Settings.Chargers;
            if (value < 0 || value >= chargers.Length)
                throw new IndexOutOfRangeException($"There is no charger {value}.");
            if (chargers[value].type != type)
                throw new InvalidCastException($"Cannot assign a non-{type.ToString().ToLowerInvariant()} index");
            index = value;
            name = chargers[value].name;
            // CurbWeight adds this mass, which is 0 for a stock charger.
            weight = AddedMass(chargers[value]);
        }
    }
}
