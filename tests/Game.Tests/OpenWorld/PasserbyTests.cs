using System.Numerics;
using ZarnCharacter;

namespace GameTests.OpenWorld;

public class PasserbyTests
{
    [Fact]
    public void Who_passes_by_hears_a_shot()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        var passerby = Passerby.Make(new SceneObject("People").Transform, 0, side: 2);
        passerby.SceneObject.SetActive(true);
        var gunman = Walkers.Place(DriverLook.Stranger(1), new(5f, 0f, 0f), 0f, side: 0);
        test.Frames(3);
        Assert.False(passerby.GetComponent<CivilianBrain>()!.IsAlerted);
        Alerts.Broadcast(new(5f, 0f, 0f), 30f, AlertType.GunFire, gunman.GetComponent<Actor>(), isDirect: true);
        Assert.True(passerby.GetComponent<CivilianBrain>()!.IsAlerted);
    }
}
