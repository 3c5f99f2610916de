using Utilities.Inputs;

namespace Rigwork;

public partial class VehicleManager
{
    /// <summary>Cars that <see cref="NextCar"/> cycles through.</summary>
    public List<Vehicle> VehicleList = [];

    int currentCarId;

    sbyte playerGamepadIndex;
    bool applyPlayerGamepadIndexToInputsManagerAtRuntime = true;

    // ---- Gamepad ----

    /// <summary>Index among the connected gamepads; −1 for none.</summary>
    public sbyte PlayerGamepadIndex
    {
        get => playerGamepadIndex;
        set
        {
            // Stop the vibration of the previous gamepad.
            if (value != playerGamepadIndex)
                InputsManager.GamepadVibration(0f, 0f, playerGamepadIndex);
            playerGamepadIndex = Math.Max(value, (sbyte)-1);
            TryApplyPlayerGamepadIndexToInputsManager();
        }
    }

    /// <summary>Whether the player's gamepad also becomes the default one, which is used together with the keyboard.</summary>
    public bool ApplyPlayerGamepadIndexToInputsManagerAtRuntime
    {
        get => applyPlayerGamepadIndexToInputsManagerAtRuntime;
        set
        {
            applyPlayerGamepadIndexToInputsManagerAtRuntime = value;
            TryApplyPlayerGamepadIndexToInputsManager();
        }
    }

    public void TryApplyPlayerGamepadIndexToInputsManager()
    {
        if (applyPlayerGamepadIndexToInputsManagerAtRuntime && playerGamepadIndex >= 0)
            InputsManager.DefaultGamepadIndex = playerGamepadIndex;
    }

    // ---- Cameras and cars ----

    /// <summary>Selects a camera: 0 is the chase camera, the others are built into the car.</summary>
    public void ChangeCamera(int cameraIndex)
    {
        if (!playerTarget)
            return;
        playerTarget.HideAllCamera();
        if (Follower && Follower.Transform.ChildCount > 0)
            Follower.Transform.GetChild(0).SceneObject.SetActive(cameraIndex == 0);
        if (cameraIndex > 0)
            playerTarget.SelectCamera(cameraIndex - 1);
    }

    public void NextCar()
    {
        if (VehicleList.Count == 0)
            return;
        currentCarId = (currentCarId + 1) % VehicleList.Count;
        playerTarget = VehicleList[currentCarId];
        RefreshPlayer();
        RefreshVehicles();
    }
}
