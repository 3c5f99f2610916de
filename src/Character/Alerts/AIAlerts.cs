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
    public void OnAlerted() => RaiseAlert(Alert);

    public void OnScared() => RaiseAlert(Fear);

    public void OnCopCall() => RaiseAlert(CopCall);

    public void OnBackupCall() => RaiseAlert(BackupCall);

    public void OnCoverSwitch() => RaiseAlert(CoverSwitch);

    public void OnAssaultStart() => RaiseAlert(Assault);

    void RaiseAlert(float range) => Alerts.Broadcast(Transform.Position, range, AlertType.Chat, actor, isDirect: true);
}
