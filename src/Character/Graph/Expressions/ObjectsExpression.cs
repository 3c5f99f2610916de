namespace ZarnCharacter.Graph.Expressions;

/// <summary>Base class for expressions that work on objects, including those in arrays.</summary>
public abstract class ObjectsExpression : BaseExpression
{
    public Value[] Objects = [];

    /// <summary>Stores the positions of all existing objects in the array that the state keeps for this ID.</summary>
    protected int CollectPositions(int id, State state, out Value[] positions)
    {
        var maxCount = 0;
        foreach (var value in Objects)
            maxCount += Math.Max(state.Dereference(value).Elements.Length, 1);
        positions = state.GetArray(id, maxCount);
        var count = 0;
        foreach (var value in Objects)
        {
            var known = state.Dereference(value);
            if (known.SceneObject is { } thing)
                positions[count++] = new(thing.Transform.Position);
            foreach (var element in known.Elements)
                if (element.SceneObject is { } one)
                    positions[count++] = new(one.Transform.Position);
        }
        return count;
    }
}
