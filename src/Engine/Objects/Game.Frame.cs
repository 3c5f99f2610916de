namespace ZarnEngine;

public sealed partial class Game
{
    /// <summary>
    /// Runs one frame, in a fixed order that everything relies on. The caller first writes the state of the input devices to
    /// <see cref="Input"/>. Afterward, it draws the picture and calls <see cref="EndFrame"/>.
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
    /// Raised once per frame, after the frame callbacks. Services use it to deliver what they have received from outside.
    /// </summary>
    public event Action? ServicesDue;

    /// <summary>Raised before new objects start, so that objects received over the network already have their state.</summary>
    public event Action? MessagesArriving;

    /// <summary>Raised after the late-frame callbacks, to send the state that this frame ends with.</summary>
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
