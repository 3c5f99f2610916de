using System.Collections;
using Rigwork.Core;

namespace ZarnStudios;

public sealed partial class ResetManager
{
    /// <summary>
    /// Destroys everything and loads the first scene, over several frames: destroyed objects have to be gone before the next step searches
    /// for them.
    /// </summary>
    IEnumerator ShutDown()
    {
        try
        {
            DestroyObjectsOutsideActiveScene();
            yield return null;
            DestroyPictureEffects();
            yield return null;
            foreach (var texture in Game.Current.Drawing.RenderTextures.ToArray())
                Destroy(texture);
            yield return null;
            Game.Current.Drawing.Surroundings.InstallLightmaps([]);
            Game.Current.Assets.ReleaseUnused();
            yield return Game.Current.Scenes.LoadAsync(0);
            MemoryCleaning.Run();
            Log.Info("✅ Hardcore reset finished. RAM should be minimal.");
        }
        finally
        {
            isResetting = false;
        }
    }

    /// <summary>
    /// Destroys all objects outside the active scene, except cameras, the objects of vehicle followers, the voice chat, and this manager.
    /// </summary>
    void DestroyObjectsOutsideActiveScene()
    {
        var active = Game.Current.Scenes.Active;
        foreach (var transform in SceneObject.FindAll<Transform>(includeInactive: true))
        {
            var one = transform.SceneObject;
            if (one.IsDestroyed)
                continue;
            var follower = one.GetComponent<VehicleFollower>();
            if (
                one.Scene != active
                && one != SceneObject
                && !follower
                && !one.GetComponent<Camera>()
                && !one.GetComponent<VoiceChatManager>()
            )
                Destroy(one);
            if (!follower)
                continue;
            Destroy(follower);
            one.SetActive(true);
        }
    }

    static void DestroyPictureEffects()
    {
        foreach (var component in SceneObject.FindAll<Component>(includeInactive: true))
            if (component.GetType().Name is var name && (name.Contains("MotionBlur") || name.Contains("PostProcess")))
                Destroy(component);
    }
}
