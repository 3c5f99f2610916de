using System.Numerics;

namespace ZarnStudios;

/// <summary>Looks at the same thing from three sides in turn, as far as nothing stands in the way.</summary>
public sealed class ClearShotController : Component
{
    const float Seconds = 6f;
    const int Chosen = 2,
        Others = 1;

    /// <summary>Over the player's own camera, on a channel of its own.</summary>
    const float Depth = 9f,
        FieldOfView = 42f;
    const int Channel = 4;

    [Authored]
    public ClearShotCamera clearShot = null!;

    /// <summary>Names of cameras below it.</summary>
    public string child1 = "",
        child2 = "",
        child3 = "";
    public int index;

    protected override void OnStart() => CallLater(nameof(ChangeCamera), Seconds);

    void ChangeCamera()
    {
        Activate(
            index switch
            {
                0 => child1,
                1 => child2,
                _ => child3,
            }
        );
        index = (index + 1) % 3;
        CallLater(nameof(ChangeCamera), Seconds);
    }

    void Activate(string name)
    {
        foreach (var shot in clearShot.GetComponentsInChildren<VirtualCamera>(includeInactive: true))
            if (shot != clearShot)
                shot.Priority = shot.Name == name ? Chosen : Others;
    }

    /// <summary>What the player sees behind the pages after a mission: himself, his car, or the lorry that has swallowed it.</summary>
    public static ClearShotController Watch(Transform seen)
    {
        var lorry = seen.SceneObject.GetComponent<Lorry>();
        var isCar = !lorry && seen.SceneObject.GetComponent<CarModel>();
        // How large it is beside a car, and where its middle lies.
        var (size, middle) =
            lorry ? (3.6f, new Vector3(0f, 2f, CarLorry.Length * 0.4f))
            : isCar ? (1f, new(0f, 0.7f, 0f))
            : (0.75f, new(0f, 1.2f, 0f));
        var holder = new SceneObject("End shots");
        holder.AddComponent<Camera>(static c => (c.Far, c.Depth, c.Near, c.FieldOfView) = (2500f, Depth, 0.1f, FieldOfView));
        holder.AddComponent<CameraDriver>(static d => d.Channel = Channel);
        var group = new SceneObject("Clear shot").AddComponent<ClearShotCamera>(c =>
        {
            (c.Channel, c.Follow, c.LookAt) = (Channel, seen, seen);
            (c.LookAtOffset, c.TargetRadius) = (middle, isCar || lorry ? 3f * size : 0.6f);
            c.ObstacleMask = 1 << Layers.Default | 1 << Layers.Ground;
        });
        group.Transform.SetParent(holder.Transform);
        Add("Front", new(-2.9f, 1f, 5.4f));
        Add("Side", new(5.2f, 1.5f, 1.6f));
        Add("High", new(-3.4f, 4.8f, -5.2f));
        // In a narrow room only this one sees him.
        Add("Near", new(0f, 1.75f, -3.7f), priority: 0);
        return holder.AddComponent<ClearShotController>(c =>
            (c.clearShot, c.child1, c.child2, c.child3) = (group, "Side", "Front", "High")
        );

        void Add(string name, Vector3 from, int priority = Others) =>
            new SceneObject(name, group.Transform).AddComponent<VirtualCamera>(v =>
                (v.Channel, v.FollowOffset, v.LookAtOffset, v.FieldOfView, v.Priority) = (
                    Channel,
                    from * size + middle with { Y = 0f },
                    middle,
                    FieldOfView,
                    priority
                )
            );
    }
}
