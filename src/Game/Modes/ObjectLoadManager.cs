using System.Collections;

namespace ZarnStudios;

/// <summary>Loads the garage's and the game world's surroundings.</summary>
public partial class ObjectLoadManager : Component
{
    public static ObjectLoadManager? Instance;

    /// <summary>Loads the game world in place of the garage.</summary>
    public virtual void LoadGP() { }

    /// <summary>Takes the game world away again, over several frames.</summary>
    public virtual IEnumerator HideGP() { yield break; }
}
