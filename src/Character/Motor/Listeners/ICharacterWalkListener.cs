namespace ZarnCharacter;

/// <summary>Implemented by a character's components that react to a change of pace. Each change is reported once.</summary>
public interface ICharacterWalkListener
{
    void OnStop();
    void OnWalk();
    void OnRun();
    void OnSprint();
}
