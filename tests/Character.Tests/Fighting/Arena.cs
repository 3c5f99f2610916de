using System.Numerics;

namespace ZarnCharacter.Tests.Fighting;

/// <summary>Fighters with all their components on a bare floor. Their enemy is the character of the test ground.</summary>
sealed class Arena : IDisposable
{
    readonly TestGround ground = new();

    public Game Game => ground.Game;
    public string Folder => ground.Folder;
    public CharacterMotor Enemy => ground.Motor;
    public Actor EnemyActor => Enemy.GetComponent<Actor>()!;

    public void Dispose() => ground.Dispose();

    public void Seconds(float seconds) => ground.Seconds(seconds);

    public void Frames(int count) => ground.Frames(count);

    public bool Until(Func<bool> isReached, float maxSeconds) => ground.Until(isReached, maxSeconds);

    public FighterBrain Add(Vector3 position, float heading = 0f, Action<FighterBrain>? setUp = null, Action<SceneObject>? parts = null)
    {
        var motor = TestGround.Add("Fighter", position, side: 1);
        motor.Transform.Rotation = Rotations.FromEuler(0f, heading, 0f);
        var gun = TestGround.Arm(motor, static g => (g.Damage, g.Rate) = (1f, 3f));
        motor.IsEquipped = false;
        var figure = motor.SceneObject;
        figure.AddComponent<CharacterInventory>(i => i.Weapons = [motor.Weapon]);
        figure.AddComponent<AISight>();
        figure.AddComponent<AICommunication>();
        figure.AddComponent<AIMovement>();
        figure.AddComponent<AICover>();
        figure.AddComponent<AIAim>();
        figure.AddComponent<AIFire>();
        figure.AddComponent<AISearch>();
        figure.AddComponent<AIInvestigation>();
        figure.AddComponent<AIWaypoints>();
        parts?.Invoke(figure);
        var brain = figure.AddComponent(setUp);
        // Add this last: when it's created, it looks for the components that listen to alerts.
        figure.AddComponent<AIListener>();
        return brain;
    }
}
