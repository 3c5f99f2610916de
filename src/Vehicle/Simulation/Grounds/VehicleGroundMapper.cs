namespace Rigwork.Core;

/// <summary>Says which of the settings' grounds the surface on this object is.</summary>
public partial class VehicleGroundMapper : ToolkitBehaviour
{
    public enum GroundType { Invalid, Collider }

    /// <summary>A place in the settings' list of grounds, and how wet it is there.</summary>
    public struct GroundMap(int index)
    {
        public int index = index;
        float wetness;

        /// <summary>0..1.</summary>
        public float Wetness { readonly get => wetness; set => wetness = Utility.Clamp01(value); }
    }

    public int[] map = [0];
    GroundMap[]? m_map;
    [Runtime] GroundType type;
    [Runtime] Collider? colliderInstance;

    public GroundType Type => type;
    public Collider? ColliderInstance => colliderInstance;

    public GroundMap[] Map
    {
        get
        {
            if (m_map is null || m_map.Length == 0 && type != GroundType.Invalid) m_map = Array.ConvertAll(map, i => new GroundMap(i));
            return m_map;
        }
    }

    protected override void OnCreated()
    {
        if (!Awaken) Restart();
    }

    public void Restart()
    {
        Awaken = false;
        if (HasInternalErrors || !IsSetupDone) return;

        colliderInstance = GetComponent<Collider>();
        type = colliderInstance ? GroundType.Collider : GroundType.Invalid;
        if (colliderInstance)
        {
            var entries = Map;
            Array.Resize(ref entries, 1);
            entries[0].index = Math.Clamp(entries[0].index, 0, Math.Max(Settings.Grounds.Length - 1, 0));
            m_map = entries;
            if (colliderInstance.Material == null) colliderInstance.Material = new PhysicsMaterial { Name = Name, Friction = 1f, Bounciness = 0f };
        }
        Awaken = true;
    }
}
