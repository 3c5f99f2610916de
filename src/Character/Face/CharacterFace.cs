namespace ZarnCharacter;

/// <summary>Facial expression of a character in a fight. Overrides the expression set by the character's animations.</summary>
[CallOrder(50)]
public sealed class CharacterFace : Component, ICharacterGunListener, ICharacterZoomListener, ICharacterHealthListener
{
    const float Rate = 8f;

    public FaceSettings Default = new();
    public FaceSettings Zoom = new() { Aim = 1f };
    public FaceSettings Fire = new() { Aim = 1f, AngryMouth = 0.6f };
    public FaceSettings Dead = new() { CloseEyes = 1f };

    /// <summary>The object with the face's mesh.</summary>
    public SceneObject? Mesh;

    [Runtime]
    readonly float[] weights = new float[FaceSettings.Shapes];

    [Runtime]
    SkinnedMeshRenderer? face;

    [Runtime]
    bool isFiring;

    [Runtime]
    bool isZooming;

    [Runtime]
    bool isDead;

    public void OnStartGunFire() => isFiring = true;

    public void OnStopGunFire() => isFiring = false;

    public void OnZoom() => isZooming = true;

    public void OnUnzoom() => isZooming = false;

    public void OnScope() { }

    public void OnUnscope() { }

    public void OnDead() => isDead = true;

    public void OnResurrect() => isDead = false;

    protected override void OnLateFrame()
    {
        if (!face)
            face = Mesh.Alive()?.GetComponent<SkinnedMeshRenderer>();
        if (!face)
            return;
        FaceSettings now;
        if (isDead)
            now = Dead;
        else if (isFiring)
            now = Fire;
        else if (isZooming)
            now = Zoom;
        else
            now = Default;
        for (var shape = 0; shape < weights.Length; shape++)
        {
            Util.Lerp(ref weights[shape], now[shape], Rate);
            face.SetBlendShapeWeight(shape, weights[shape]);
        }
    }
}
