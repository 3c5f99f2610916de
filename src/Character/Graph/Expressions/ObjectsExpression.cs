namespace ZarnCharacter.Graph.Expressions;

/// <summary>Works on objects, single ones and those in arrays.</summary>
public abstract class ObjectsExpression : BaseExpression
{
    public Value[] Objects = [];

    /// <summary>Puts the places of those that are there into the state's array under this number.</summary>
    protected int CollectPositions(int id, State state, out Value[] positions)
    {
        var most = 0;
        foreach (var value in Objects)
            most += Math.Max(state.Dereference(value).Elements.Length, 1);
        positions = state.GetArray(id, most);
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
