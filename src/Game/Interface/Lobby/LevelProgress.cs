using Nimbo;

namespace ZarnStudios;

static class LevelProgress
{
    /// <summary>From the level's beginning to the next one, 0..1.</summary>
    public static float ShareOfLevel(this LevelInfo level)
    {
        var way = level.NextLevelExp - level.PrevLevelExp;
        return way <= 0 ? 1f : Math.Clamp((float)(level.CurrentExp - level.PrevLevelExp) / way, 0f, 1f);
    }
}
