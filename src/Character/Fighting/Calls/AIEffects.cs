using System.Numerics;

namespace ZarnCharacter;

/// <summary>What is seen at somebody who is alarmed, afraid or calls; gone after a while.</summary>
public sealed class AIEffects : AIBase
{
    const float Seconds = 3f;

    public SceneObject? Alert,
        Fear,
        CopCall,
        BackupCall,
        CoverSwitch,
        Assault;

    public void OnAlerted() => Show(Alert);

    public void OnScared() => Show(Fear);

    public void OnCopCall() => Show(CopCall);

    public void OnBackupCall() => Show(BackupCall);

    public void OnCoverSwitch() => Show(CoverSwitch);

    public void OnAssaultStart() => Show(Assault);

    void Show(SceneObject? template)
    {
        if (!template)
            return;
        var effect = SceneObject.Instantiate(template, Transform.Position, Quaternion.Identity);
        effect.SetActive(true);
        Destroy(effect, Seconds);
    }
}
