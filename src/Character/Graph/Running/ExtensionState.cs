namespace ZarnCharacter.Graph;

public struct ExtensionState
{
    /// <summary>In seconds.</summary>
    public float Time;

    public int Count;
}
