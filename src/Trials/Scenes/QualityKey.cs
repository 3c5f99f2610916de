namespace ZarnTrials;

/// <summary>P switches to the next graphics quality level.</summary>
sealed class QualityKey : Component
{
    const int Levels = 4;

    protected override void OnFrame()
    {
        if (Game.Current.Input[Key.P].WentDown)
            Screen.QualityLevel = (Screen.QualityLevel + 1) % Levels;
    }
}
