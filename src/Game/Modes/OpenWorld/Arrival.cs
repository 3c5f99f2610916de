namespace ZarnStudios;

/// <summary>Who comes into the city, at the wheel or on foot, is let go as soon as it stands around him; only then he sees it.</summary>
static class Arrival
{
    const float GroundSeconds = 20f,
        CellsSeconds = 5f;

    /// <summary>Metres below him at which the ground may lie.</summary>
    const float Deepest = 9f;

    public static async Task Wait(Component who)
    {
        if (!await Delay.Until(() => GP_Environment.Instance && PlaceKeeper.HasGround(who.Transform, Deepest), GroundSeconds, who))
            Log.Error($"There is no ground under {who.Name}.");
        if (GP_Environment.Instance is not { IsDestroyed: false, IsCovered: true } city)
            return;
        if (PlaceKeeper.Instance.Alive() is { } places)
            await places.Fill(who);
        await Delay.Until(() => city is { IsDestroyed: false, IsFilled: true }, CellsSeconds, who);
    }

    /// <summary>Once, when he comes; getting in again he sees the world already.</summary>
    /// <returns>False when he has seen it before.</returns>
    public static bool Show()
    {
        if (GP_Environment.Instance is not { IsDestroyed: false, IsCovered: true } city)
            return false;
        city.Uncover();
        GamePlayUIManager.Uncover();
        return true;
    }
}
