namespace ZarnCharacter.Graph;

public enum VariableClass
{
    Listed = 0,
    Visible = 1,

    /// <summary>Belongs to an edge, and receives the values of its event or result.</summary>
    Parameter = 2,
}
