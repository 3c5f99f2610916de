namespace ZarnEngine;

public sealed partial class Game
{
    /// <summary>
    /// Runs one frame, in a fixed order that everything relies on. The caller writes the devices to <see cref="Input"/> first; afterwards
    /// it draws the picture and calls <see cref="EndFrame"/>.
    /// </summary>
    public void Frame(float seconds)
    {
        Time.BeginFrame(seconds);
        Input.BeginFrame();
        Context.BeginFrame();
        Fade.Update(Time.UnscaledDelta);
        Raise(MessagesArriving);
        Calls.StartWaiting();

        while (Time.IsStepDue)
            PhysicsStep();
        Physics.BlendPoses(Time.StepFraction);
        Navigation.Update();

        Calls.StartWaiting();
        Interface.HandleInput(Input);
        Calls.RunFrame();
        Raise(ServicesDue);

        Routines.RunFrame();
        DelayedCalls.Run();
        Context.Pump();
        Tweens.Run();

        Calls.RunLateFrame();
        Raise(MessagesLeaving);

        Sound.SceneVolume = 1f - Fade.Darkness;
        Sound.Update(Time.UnscaledDelta);
        DestroyDue();
        Preferences.SaveSoon(Time.UnscaledNow);
        Interface.Layout();
    }

    /// <summary>
    /// Raised once a frame, after all objects of the loaded scenes have started. Services deliver what has arrived from outside here: they
    /// aren't part of any scene, so nothing that the game destroys stops them.
    /// </summary>
    public event Action? ServicesDue;

    /// <summary>Raised before anything starts, so objects received over the network start with their state.</summary>
    public event Action? MessagesArriving;

    /// <summary>Raised after the last change of the frame.</summary>
    public event Action? MessagesLeaving;

    static void Raise(Action? due)
    {
        try
        {
            due?.Invoke();
        }
        catch (Exception e)
        {
            Log.Exception(e, null);
        }
    }

    /// <summary>Call this after the picture is drawn.</summary>
    public void EndFrame() => Routines.RunEndOfFrame();

    void PhysicsStep()
    {
        Time.BeginStep();
        Physics.ShowTruePoses();
        Calls.StartWaiting();
        Calls.RunPhysicsStep();
        Physics.Step(GameTime.StepSeconds);
        Routines.RunPhysicsStep();
        Time.EndStep();
    }
}
