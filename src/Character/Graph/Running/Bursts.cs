namespace ZarnCharacter.Graph;

/// <summary>Fire by turns with pauses.</summary>
static class Bursts
{
    /// <param name="time">Seconds in this phase.</param>
    /// <param name="phase">Even ones wait, odd ones fire.</param>
    public static void Step(Actor actor, BaseGun gun, float wait, float duration, ref float time, ref int phase)
    {
        time += Time.Delta;
        if (phase % 2 == 0)
        {
            if (gun.LoadedBulletsLeft <= 0 && !actor.IsReloading)
                actor.InputReload();
            if (time > wait && !actor.IsReloading)
                (time, phase) = (0f, phase + 1);
        }
        else if (gun.LoadedBulletsLeft <= 0)
            phase++;
        else
        {
            actor.InputFireAvoidFriendly();
            if (time > duration)
                (time, phase) = (0f, phase + 1);
        }
    }
}
