namespace ZarnCharacter.Graph;

public struct ExtensionState
{
    /// <summary>Seconds.</summary>
    public float Time;
    public int Count;
}
