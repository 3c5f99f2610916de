/*
 * Brings the marching character into the yard, on a server, on a client or offline, and measures
 * its steps. Place registers the template and adds this component to the network object. OnStart
 * then creates the character, connects to a server or waits for the onlooker, depending on the
 * network's state. FindMarcher caches the character in a field, which the onlooker, the offered
 * values and the attached SoleWatch all go by.
 */
using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// On a game server (<c>--serve PORT --scene yard</c>), creates a character that does everything people on foot can do. Clients that
/// connect with <c>--game-server</c> see it, too. Press O to watch this character. Offline, the first press creates it.
/// </summary>
sealed class YardNetwork : Component
{
    const string Template = "Trials/Marcher";

    /// <summary>Seconds until the clocks of server and client are in sync.</summary>
    const float SyncSeconds = 3f;

    /// <summary>Delay, in seconds, with which other characters are shown.</summary>
    const double DelaySeconds = 0.25;

    [Authored]
    public MatchNetworkManager Network = null!;

    [Runtime]
    SceneObject? marcher;

    public static void Place()
    {
        // The template is registered before the network is placed, and on servers and clients
        // alike, so that both know the character by the same name.
        Game.Current.Assets.Register(Template, static () => Game.Current.Scenes.MakeTemplate("Marcher", MakeWalker));
        var network = TrialNetwork.Place();
        network.SceneObject.AddComponent<YardNetwork>(y => y.Network = network);
    }

    static void MakeWalker(SceneObject figure)
    {
        figure.AddComponent<NetworkIdentity>(static i => i.Template = Template);
        figure.AddComponent<NetworkTransform>();
        var body = Body.Add(figure.Transform, isWoman: false);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        figure.AddComponent<Dressed>();
        Walkers.MakeCharacter(figure, body.Skeleton, side: 1, motor =>
            (motor.Weapons, motor.PlayerStartDelay) = ([motor.Weapon = Armory.Rifle(body)], 0f)
        );
        // Needs the motor, so it must follow MakeCharacter.
        Grenades.Give(figure.GetComponent<CharacterMotor>()!, body.Skeleton);
        figure.AddComponent<NetworkRootMotion>();
    }

    protected override void OnStart()
    {
        if (Network.Server.IsActive)
            PlaceMarcher();
        else if (Network.Address.Length > 0)
            TrialNetwork.Connect(Network);
        // The onlooker calls this only after O has been pressed. That is why an offline game has
        // no marcher until then.
        SceneObject.AddComponent<Onlooker>(o => o.Find = () => FindMarcher(isWanted: true)?.Transform);
        var figures = Game.Current.NamedValues;
        // Without isWanted, reading the value never creates a character.
        figures.Offer("marchers", this, () => FindMarcher() ? 1 : 0);
        figures.Offer("soleSlipCm", this, () => Soles?.Worst ?? 0f);
        figures.Offer("steps", this, () => Soles?.ByAction.Values.Sum(static one => one.Steps) ?? 0);
        figures.Offer("stepsThatSlide", this, () => Soles?.ByAction.Values.Sum(static one => one.Far) ?? 0);
        // The names come from the fixed schedule, so these values can be offered before any
        // character exists. They read 0 until a step of that action has been counted.
        foreach (var name in Marcher.Names)
        {
            figures.Offer($"soleSlipCm {name}", this, () => Slides(name)?.Worst ?? 0f);
            figures.Offer($"soleSlipMeanCm {name}", this, () => Slides(name)?.Mean ?? 0f);
        }
    }

    sealed class Dressed : Component
    {
        protected override void OnStart() => Dressing.PutOn(GetComponentInChildren<Body>()!, [.. DriverLook.Stranger(2).Clothes]);
    }

    void PlaceMarcher()
    {
        var template = Game.Current.Assets.Load<SceneObject>(Template)!;
        marcher = SceneObject.Instantiate(template, new(-4f, 0f, -13f), Quaternion.Identity);
        // The schedule is added to this instance and not to the template, so copies made from the
        // template elsewhere don't run it themselves. It is in place before the object is
        // activated and spawned.
        marcher.AddComponent<Marcher>();
        marcher.SetActive(true);
        if (Network.Server.IsActive)
            Network.Server.Spawn(marcher);
    }

    /// <param name="isWanted">Whether to create a character if there is none and the game is offline.</param>
    SceneObject? FindMarcher(bool isWanted = false)
    {
        if (marcher)
            return marcher;
        // On a client, the first spawned object with a motor is taken as the marcher and
        // remembered.
        foreach (var one in Network.Client.Spawned.Values)
            if (one && one.GetComponent<CharacterMotor>())
                return marcher = one.SceneObject;
        // With an address set, the character has to come from the server, so none is created here.
        if (isWanted && Network.Address.Length == 0)
            PlaceMarcher();
        return marcher;
    }

    protected override void OnLateFrame()
    {
        // Steps in the first 3 s aren't counted. Afterwards, the watch is attached as soon as
        // there is a marcher, and only if it has none yet.
        if (Time.Now < SyncSeconds || Soles || FindMarcher() is not { } seen)
            return;
        // A client sees the character late, so it names the action of that earlier moment. At
        // server time 5.1 s, it looks up 4.85 s and counts the step as "walks", though the
        // server's schedule is already at "runs".
        seen.AddComponent<SoleWatch>(s =>
            s.Action = () => Marcher.NameAt(Network.Client.IsActive ? Network.Client.ServerNow - DelaySeconds : Time.ExactNow)
        );
    }

    SoleWatch? Soles => marcher.Alive()?.GetComponent<SoleWatch>();

    SoleWatch.Slides? Slides(string name) => Soles?.ByAction.GetValueOrDefault(name);
}
