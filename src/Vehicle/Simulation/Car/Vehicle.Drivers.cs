namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Inputs of the AI driver that was updated last. If this is the driving assistant, its inputs are blended with the on-screen controls.
    /// </summary>
    public static InputsAccess newAIInputs;

    [Runtime]
    VehicleAIBehaviour[] aiBehaviours = [];

    [Runtime]
    int lastActiveAIBehaviourIndex = -1;

    /// <summary>Whether an AI driver is active, even if only as a co-driver.</summary>
    [Runtime]
    internal bool isAIActive;

    /// <summary>Whether an AI driver drives alone, rather than as the player's co-driver.</summary>
    bool IsDrivenByAI => isAIActive && !assistant;

    /// <summary>Whether the car has at least one AI driver.</summary>
    [Runtime]
    internal bool isAI;

    public VehicleAIBehaviour[] AIBehaviours => IsTrailer ? [] : aiBehaviours;
    public VehicleAIBehaviour? AI => AIBehaviours is [var first, ..] ? first : null;
    public bool IsAI => isAI = !IsTrailer && aiBehaviours.Length > 0;

    public VehicleAIBehaviour? ActiveAIBehaviour
    {
        get
        {
            isAIActive = IsDriverPresent(activeAIBehaviourIndex);
            return isAIActive ? aiBehaviours[activeAIBehaviourIndex] : null;
        }
    }

    /// <summary>−1 gives control to the player.</summary>
    public int ActiveAIBehaviourIndex
    {
        get => activeAIBehaviourIndex;
        set
        {
            RefreshAIBehaviours();
            if (value >= aiBehaviours.Length)
                throw new ArgumentOutOfRangeException(nameof(value), value, $"{Name} has {aiBehaviours.Length} AI behaviours.");
            activeAIBehaviourIndex = Math.Max(value, -1);
            isAIActive = IsDriverPresent(activeAIBehaviourIndex);
        }
    }

    public void RefreshAIBehaviours()
    {
        aiBehaviours = Array.FindAll(SceneObject.GetComponents<VehicleAIBehaviour>(), d => d.Enabled);
        isAIActive = IsDriverPresent(activeAIBehaviourIndex);
        isAI = aiBehaviours.Length > 0;
    }

    bool IsDriverPresent(int index) => index >= 0 && index < aiBehaviours.Length && aiBehaviours[index];

    /// <summary>Updates the AI drivers that are due at this moment. Returns true if the active one has set the car's inputs.</summary>
    bool UpdateAI(VehicleAIBehaviour.UpdateType updateType)
    {
        NotifyDrivers();
        var wrote = false;
        for (var i = 0; i < aiBehaviours.Length; i++)
        {
            var driver = aiBehaviours[i];
            if (!driver)
            {
                RefreshAIBehaviours();
                return false;
            }
            var isActive = i == activeAIBehaviourIndex;
            if (driver.updateType != updateType || !isActive && driver.updateMethod != VehicleAIBehaviour.UpdateMethod.Always)
                continue;

            newAIInputs = inputs;
            driver.OnUpdate(ref newAIInputs);
            if (!isActive)
                continue;
            MarkPedalEdges(ref newAIInputs, inputs);
            inputs = newAIInputs;
            wrote = true;
        }
        return wrote;
    }

    void NotifyDrivers()
    {
        if (activeAIBehaviourIndex == lastActiveAIBehaviourIndex)
            return;
        if (IsDriverPresent(lastActiveAIBehaviourIndex))
            aiBehaviours[lastActiveAIBehaviourIndex].OnDeactivation();
        if (IsDriverPresent(activeAIBehaviourIndex))
            aiBehaviours[activeAIBehaviourIndex].OnActivation();
        lastActiveAIBehaviourIndex = activeAIBehaviourIndex;
    }

    static void MarkPedalEdges(ref InputsAccess now, in InputsAccess before)
    {
        now.FuelPedalWasPressed = Utility.IsDownFromLastState(now.FuelPedal, before.FuelPedal);
        now.FuelPedalWasReleased = Utility.IsUpFromLastState(now.FuelPedal, before.FuelPedal);
        now.BrakePedalWasPressed = Utility.IsDownFromLastState(now.BrakePedal, before.BrakePedal);
        now.ClutchPedalWasPressed = Utility.IsDownFromLastState(now.ClutchPedal, before.ClutchPedal);
        now.HandbrakeWasPressed = Utility.IsDownFromLastState(now.Handbrake, before.Handbrake);
    }
}
