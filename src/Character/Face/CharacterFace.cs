namespace ZarnCharacter;

/// <summary>The face of somebody who fights, in place of the one that his motions play.</summary>
[CallOrder(50)]
public sealed class CharacterFace : Component, ICharacterGunListener, ICharacterZoomListener, ICharacterHealthListener
{
    const float Rate = 8f;

    public FaceSettings Default = new(),
        Zoom = new() { Aim = 1f };
    public FaceSettings Fire = new() { Aim = 1f, AngryMouth = 0.6f },
        Dead = new() { CloseEyes = 1f };

    /// <summary>With the face's mesh.</summary>
    public SceneObject? Mesh;

    [Runtime]
    readonly float[] weights = new float[FaceSettings.Shapes];

    [Runtime]
    SkinnedMeshRenderer? face;

    [Runtime]
    bool isFiring,
        isZooming,
        isDead;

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
        var now =
            isDead ? Dead
            : isFiring ? Fire
            : isZooming ? Zoom
            : Default;
        for (var shape = 0; shape < weights.Length; shape++)
        {
            Util.Lerp(ref weights[shape], now[shape], Rate);
            face.SetBlendShapeWeight(shape, weights[shape]);
        }
    }
}
