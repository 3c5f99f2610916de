namespace ZarnCharacter.Graph.Expressions;

/// <summary>Exactly one is true.</summary>
public sealed class Xor : TruthExpression
{
    protected override string Sign => "xor";

    protected override bool Judge(int trueOnes) => trueOnes == 1;
}
