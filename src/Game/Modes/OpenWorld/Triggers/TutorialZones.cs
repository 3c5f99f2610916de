namespace ZarnStudios;

/// <summary>Records that a new player has been here.</summary>
public abstract class TutorialZone : Component
{
    const int Level = 1;

    [Runtime]
    public bool once;

    protected override void OnTriggerEnter(Collider other)
    {
        if (!once && PrefManager._Instance!.GetTutorialLevel() == Level && other.GetComponentInParent<PlayerMatchData>())
            once = true;
    }
}

public sealed class TutorialStep2Trigger : TutorialZone;

public sealed class TutorialStep3Trigger : TutorialZone;
