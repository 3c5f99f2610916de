namespace Rigwork.Core;

/// <summary>
/// Makes a scene object a car that drives. It turns its driver's inputs into torques, brakes and steering of its
/// wheels and into forces on its body. Others read it through its properties; they build what is missing.
/// The files follow the car's life: Start, Frame, Step (with Powertrain, Steering and Aids), Late.
/// </summary>
[CallOrder(10)]
public partial class Vehicle : ToolkitBehaviour
{
    /// <summary>Which axles have wheels that drive, or that steer.</summary>
    [Flags]
    public enum Train
    {
        None = 0,
        FWD = 1,
        RWD = 2,
        AWD = FWD | RWD,
    }

    // ---- Set by the game ----

    /// <summary>False while the car waits to be let go: its driver's handbrake holds.</summary>
    public bool raceCountDownCompleted = true;

    /// <summary>On show: the car is silent and soon stands frozen.</summary>
    public bool inGarage,
        inShowRoom;

    /// <summary>Where a reset puts the car: on the path of the race or story, or back before a missed checkpoint.</summary>
    public bool inRace,
        inStory,
        inCheckPoint;

    /// <summary>Another player's game drives it, and puts it back.</summary>
    [Runtime]
    public bool isDrivenElsewhere;

    /// <summary>
    /// It isn't put back for standing where it can't get away: whoever parks may lean on a wall for as long as he likes, and whom the
    /// police have boxed in they catch.
    /// </summary>
    [Runtime]
    public bool mayBeWedged;

    [Runtime]
    public Vector3 nearPathPosition,
        nearCPPathPosition;

    [Runtime]
    public Quaternion nearPathRotation,
        nearCPPathRotation;

    /// <summary>Asks for a reset on the next frame.</summary>
    [Runtime]
    public bool resetter;

    /// <summary>0..1; it is the level of the nitrous.</summary>
    public float NOSBarValue;

    /// <summary>Where the driver has a nitro bar, the car pushes exactly while that burns; without one the button decides.</summary>
    [Runtime]
    public bool? isNitroBarBurning;

    /// <summary>Cameras built into the car, after the one that follows it.</summary>
    public SceneObject[] cameraArray = [];

    /// <summary>The one of them that sits inside: from there the world sounds muffled.</summary>
    public SceneObject? interiorCamera;
    public bool showingCamera;

    /// <summary>Metres, for the camera that follows the car.</summary>
    public float cameraDistance,
        cameraHeight;

    /// <summary>The computer driver only helps: the gearbox listens to the player.</summary>
    public bool assistant;

    /// <summary>He drives, although the player sits here.</summary>
    [Runtime]
    public bool isAutopilotOn;

    /// <summary>−1 for none.</summary>
    public int activeAIBehaviourIndex = -1;

    /// <summary>The body's angular damping, 1/s.</summary>
    public float tmpAngularDrag = 3f;
}
