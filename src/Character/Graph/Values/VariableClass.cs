namespace ZarnCharacter.Graph;

public enum VariableClass
{
    Listed = 0,
    Visible = 1,

    /// <summary>Belongs to an edge, which puts the values of its event there.</summary>
    Parameter = 2,
}
