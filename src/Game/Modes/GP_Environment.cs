using System.Collections;

namespace ZarnStudios;

/// <summary>The open world's surroundings with their interiors.</summary>
public partial class GP_Environment : Component
{
    public static GP_Environment? Instance;

    public virtual IEnumerator HidePoliceOffice() { yield break; }
}
