namespace ZarnCharacter;

/// <summary>Hears each change of pace once.</summary>
public interface ICharacterWalkListener
{
    void OnStop();
    void OnWalk();
    void OnRun();
    void OnSprint();
}
