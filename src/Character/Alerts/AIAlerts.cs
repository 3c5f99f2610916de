namespace ZarnCharacter;

/// <summary>How far the cries of somebody are heard who thinks for himself, metres.</summary>
public sealed class AIAlerts : Component
{
    public float Alert = 10f,
        Fear = 10f,
        CopCall = 10f,
        BackupCall = 10f,
        CoverSwitch = 10f,
        Assault = 10f;

    [Runtime]
    BaseActor? actor;

    protected override void OnCreated() => actor = GetComponent<BaseActor>();

    // Told by their names.
    public void OnAlerted() => Tell(Alert);

    public void OnScared() => Tell(Fear);

    public void OnCopCall() => Tell(CopCall);

    public void OnBackupCall() => Tell(BackupCall);

    public void OnCoverSwitch() => Tell(CoverSwitch);

    public void OnAssaultStart() => Tell(Assault);

    void Tell(float range) => Alerts.Broadcast(Transform.Position, range, AlertType.Chat, actor, isDirect: true);
}
