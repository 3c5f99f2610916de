using System.Numerics;

namespace ZarnStudios;

/// <summary>Characters and objects that only the story uses.</summary>
public static class StoryFigures
{
    public const string Friend = "Network/Friend";
    public const string Money = "Network/Money bag";

    /// <summary>Number of the friend's look: the same face as in the mission's comic.</summary>
    const int FriendsNumber = 2;

    internal static readonly DriverLook FriendsLook = DriverLook.Stranger(FriendsNumber);

    internal static void MakeFriend(SceneObject figure)
    {
        figure.AddComponent<NetworkTransform>();
        figure.AddComponent<CharacterName>(static n => n.DisplayName = CharacterName.Friend);
        MakeUnarmed(figure, FriendsLook, side: 0);
        figure.AddComponent<AIMovement>();
        figure.AddComponent<AIAim>();
        figure.AddComponent<AIFormation>();
        figure.AddComponent<PassengerApproach>();
        figure.AddComponent<NetworkRootMotion>();
    }

    internal static void MakeMoney(SceneObject bag)
    {
        MoneyBag.Add(bag.Transform);
        bag.AddComponent<BoxCollider>(static b => (b.IsTrigger, b.Center, b.Size) = (true, Vector3.UnitY, new(1.8f, 2f, 1.6f)));
        bag.AddComponent<BankBagTrigger>();
    }

    /// <summary>Adds one of two bystanders who chat.</summary>
    public static void AddBystander(Transform parent, DriverLook look, Vector3 position, float heading, int index)
    {
        var figure = new SceneObject($"Bystander {index + 1}", parent);
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (position, Rotations.FromEuler(0f, heading, 0f));
        MakeUnarmed(figure, look, side: 2);
        figure.AddComponent<NPCController>(n => n.index = index);
    }

    /// <summary>Adds the friend in work clothes, who stays in one place.</summary>
    public static Animator AddHelper(Transform parent, Vector3 position, float heading)
    {
        var figure = new SceneObject("Friend", parent);
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (position, Rotations.FromEuler(0f, heading, 0f));
        var look = WorkClothes.Mechanic(FriendsNumber);
        var body = Body.Add(figure.Transform, look.IsWoman);
        figure.AddComponent<DressedAs>(d => d.Look = look);
        return figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
    }

    /// <summary>Makes a character that takes no part in fights and can't be harmed.</summary>
    static void MakeUnarmed(SceneObject figure, DriverLook look, int side)
    {
        var body = Body.Add(figure.Transform, look.IsWoman);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        figure.AddComponent<DressedAs>(d => d.Look = look);
        Walkers.MakeCharacter(figure, body.Skeleton, side);
        figure.GetComponent<Actor>()!.TakesNoPart = true;
        figure.GetComponent<CharacterHealth>()!.IsTakingDamage = false;
    }
}
