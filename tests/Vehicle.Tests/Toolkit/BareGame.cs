using Utilities.Inputs;

namespace VehicleTests;

/// <summary>A game without a scene.</summary>
sealed class BareGame : TestGame
{
    public override void Dispose()
    {
        InputsManager.Dispose();
        base.Dispose();
    }
}
