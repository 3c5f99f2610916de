namespace ZarnCharacter.Graph;

/// <summary>Fires in bursts, with pauses in between.</summary>
static class Bursts
{
    /// <param name="time">Time since the phase began, in seconds.</param>
    /// <param name="phase">Pause if even, burst if odd.</param>
    public static void Step(Actor actor, BaseGun gun, float wait, float duration, ref float time, ref int phase)
    {
        time += Time.Delta;
        if (phase % 2 == 0)
        {
            if (gun.LoadedBulletsLeft <= 0 && !actor.IsReloading)
                actor.InputReload();
            if (time > wait && !actor.IsReloading)
            {
                time = 0f;
                phase++;
            }
        }
        else if (gun.LoadedBulletsLeft <= 0)
            phase++;
        else
        {
            actor.InputFireAvoidFriendly();
            if (time > duration)
            {
                time = 0f;
                phase++;
            }
        }
    }
}
