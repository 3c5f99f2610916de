namespace ZarnCharacter.Graph.Expressions;

/// <summary>Whether exactly one value is true.</summary>
public sealed class Xor : TruthExpression
{
    protected override string Sign => "xor";

    protected override bool Judge(int trueOnes) => trueOnes == 1;
}
