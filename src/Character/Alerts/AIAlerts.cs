namespace ZarnCharacter;

/// <summary>How far the calls of an AI character can be heard, in meters.</summary>
public sealed class AIAlerts : Component
{
    public float Alert = 10f;
    public float Fear = 10f;
    public float CopCall = 10f;
    public float BackupCall = 10f;
    public float CoverSwitch = 10f;
    public float Assault = 10f;

    [Runtime]
    BaseActor? actor;

    protected override void OnCreated() => actor = GetComponent<BaseActor>();

    // Called by name, through messages.
    public void OnAlerted() => Tell(Alert);

    public void OnScared() => Tell(Fear);

    public void OnCopCall() => Tell(CopCall);

    public void OnBackupCall() => Tell(BackupCall);

    public void OnCoverSwitch() => Tell(CoverSwitch);

    public void OnAssaultStart() => Tell(Assault);

    void Tell(float range) => Alerts.Broadcast(Transform.Position, range, AlertType.Chat, actor, isDirect: true);
}
