using System.Collections;
using System.Numerics;

namespace ZarnStudios;

/// <summary>Loads the collision mesh of one road, and unloads it again.</summary>
public sealed class Road_Collider_Loader : Component
{
    /// <summary>Rotation that sets the road meshes upright. They are modeled with z pointing up.</summary>
    static readonly Vector3 Upright = new(-90f, 0f, 0f);

    [Runtime]
    public SceneObject? loadedCollider;

    /// <summary>Template of the collider. It stays loaded while its copy exists.</summary>
    [Runtime]
    SceneObject? currentInstanceLod;

    public IEnumerator LoadLodMeshCoroutine(string gridKey)
    {
        Log.Detail("Mesh yukleniyor : " + gridKey);
        var request = Game.Current.Assets.LoadAsync<SceneObject>(gridKey);
        yield return request;
        if (request.Asset is not { } template)
        {
            Log.Warning("Mesh yüklenemedi. Key: " + gridKey);
            yield break;
        }
        Log.Detail("Mesh atandı: " + template.Name);
        var made = SceneObject.Instantiate(template);
        loadedCollider = made;
        currentInstanceLod = template;
        made.Transform.EulerAngles = Upright;
        // Activate the collider in the next frame, because sorting its triangles takes almost a whole frame.
        made.SetActive(false);
        yield return null;
        if (made)
            made.SetActive(true);
    }

    public IEnumerator Hide(SceneObject go)
    {
        if (!currentInstanceLod)
            yield break;
        Log.Detail("Mesh silindi : " + go.Name);
        Destroy(go);
        yield return null;
        currentInstanceLod = null;
    }

    protected override void OnDestroyed() => Destroy(loadedCollider);
}
