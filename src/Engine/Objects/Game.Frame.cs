namespace ZarnEngine;

public sealed partial class Game
{
    /// <summary>
    /// One frame, in the order that everything rests on. The devices are written into <see cref="Input"/> before it,
    /// the picture is drawn after it, followed by <see cref="EndFrame"/>.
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

        Sound.Openness = 1f - Fade.Darkness;
        Sound.Update(Time.UnscaledDelta);
        DestroyWaiting();
        Preferences.SaveSoon(Time.UnscaledNow);
        Interface.Layout();
    }

    /// <summary>
    /// Once a frame, when every object of the loaded scenes has started: services hand over what came from outside.
    /// They aren't part of any scene, so nothing that the game destroys ends them.
    /// </summary>
    public event Action? ServicesDue;

    /// <summary>Before anything starts: objects that came over the network start with their state.</summary>
    public event Action? MessagesArriving;

    /// <summary>After the last change of the frame.</summary>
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

    /// <summary>After the picture is drawn.</summary>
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
