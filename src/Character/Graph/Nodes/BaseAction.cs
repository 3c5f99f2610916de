using System.Reflection;

namespace ZarnCharacter.Graph;

/// <summary>What a character does in a node. It belongs to the graph: what one character needs from step to step lies in its
/// <see cref="ActionState"/>.</summary>
public abstract class BaseAction
{
    readonly bool allowMove,
        allowAim,
        allowFire,
        allowCrouch;

    protected BaseAction()
    {
        var allowed = GetType().GetCustomAttribute<AllowAttribute>()?.Classes ?? [];
        var both = allowed.Contains(ExtensionClass.AimAndFire);
        allowMove = allowed.Contains(ExtensionClass.Move);
        allowAim = both || allowed.Contains(ExtensionClass.Aim);
        allowFire = both || allowed.Contains(ExtensionClass.Fire);
        allowCrouch = allowed.Contains(ExtensionClass.Crouch);
        IsImmediate = GetType().IsDefined(typeof(ImmediateAttribute));
    }

    public bool AllowMoveExtension => allowMove;
    public bool AllowAimExtension => allowAim;
    public bool AllowFireExtension => allowFire;
    public bool AllowCrouchExtension => allowCrouch;
    public bool IsImmediate { get; }

    public virtual void Enter(State state, int layer, ref ActionState values) { }

    public virtual void Exit(State state, int layer, ref ActionState values) { }

    public abstract AIResult Update(State state, int layer, ref ActionState values);

    /// <summary>The signal that it sends.</summary>
    public virtual Trigger? GetTrigger(Brain brain) => null;

    /// <summary>The event that it sends.</summary>
    public virtual AIEvent GetEvent(Brain brain) => AIEvent.Trigger;
}
