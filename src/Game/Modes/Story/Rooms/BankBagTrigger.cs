using System.Numerics;

namespace ZarnStudios;

/// <summary>The bag of money. A player who reaches it puts it on their back.</summary>
public sealed class BankBagTrigger : MissionTrigger
{
    /// <summary>Offset from the player's chest to the bag, in meters.</summary>
    static readonly Vector3 OnBack = new(0f, -0.12f, -0.3f);

    [Runtime]
    bool entered;

    protected override bool IsForDrivers => false;

    protected override void OnPlayerEntered()
    {
        if (entered)
            return;
        entered = true;
        HangOnBack();
        foreach (var look in SceneObject.GetComponentsInChildren<MeshRenderer>())
            look.Enabled = false;
        Events.GamePlay.BaggTrigger.Call(SceneObject);
    }

    static void HangOnBack()
    {
        if (Characters.MainPlayer.Object.Alive()?.GetComponent<Animator>()?.Avatar?.Find("Chest") is not { } chest)
            return;
        var bag = MoneyBag.Add(chest).Transform;
        bag.LocalPosition = OnBack;
        bag.LocalRotation = Rotations.FromEuler(0f, 0f, 90f);
    }
}
