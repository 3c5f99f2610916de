namespace ZarnCharacter;

/// <summary>
/// A brain, or one of the parts that carry out what it decides. They know each other only by named messages on their object: "To…"
/// commands, "On…" tells, "…Check" asks, and "…Response" answers within the call. A part that is missing just doesn't answer.
/// They think where the figure is decided on; elsewhere only what it does is seen.
/// </summary>
[CallOrder(Order)]
public abstract class AIBase : FigurePart
{
    /// <summary>Thoughts come behind what the figure does by itself.</summary>
    public const int Order = 5;

    [Runtime]
    MessageBoard? board;

    /// <summary>Whom all this is about.</summary>
    [Runtime]
    protected Actor Figure { get; private set; } = null!;
    protected CharacterMotor? Motor => Figure.Motor;

    public void Message(string name) => Board.Send(name);

    public void Message<T>(string name, T value) => Board.Send(name, value);

    MessageBoard Board => board ??= GetComponent<MessageBoard>() ?? SceneObject.AddComponent<MessageBoard>();

    /// <exception cref="InvalidOperationException">The object is nobody.</exception>
    protected override void OnCreated()
    {
        Figure = GetComponent<Actor>() ?? throw new InvalidOperationException($"{Name}: who thinks needs an {nameof(Actor)}.");
        GetComponent<MessageBoard>()?.Forget();
    }

    protected override void OnFrame()
    {
        if (IsDecidingHere && Figure.IsAlive)
            Think();
    }

    /// <summary>Each frame of his life.</summary>
    protected virtual void Think() { }

    protected static float Between(float least, float most) => least + Game.Random.NextSingle() * (most - least);
}
