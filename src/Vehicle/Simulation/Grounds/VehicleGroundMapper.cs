namespace Rigwork.Core;

/// <summary>Maps the surface of this object to one of the settings' grounds. On a terrain, each layer has its own.</summary>
public partial class VehicleGroundMapper : ToolkitBehaviour
{
    public enum GroundType
    {
        Invalid,
        Collider,
        Terrain,
    }

    /// <summary>Index into the settings' grounds, and how wet the ground is.</summary>
    public struct GroundMap(int index)
    {
        public int index = index;
        float wetness;

        /// <summary>0 to 1.</summary>
        public float Wetness
        {
            readonly get => wetness;
            set => wetness = Utility.Clamp01(value);
        }
    }

    public int[] map = [0];
    GroundMap[]? m_map;

    [Runtime]
    GroundType type;

    [Runtime]
    TerrainLayers? terrainInstance;

    [Runtime]
    Collider? colliderInstance;

    public GroundType Type => type;
    public TerrainLayers? TerrainInstance => terrainInstance;
    public Collider? ColliderInstance => colliderInstance;

    public GroundMap[] Map
    {
        get
        {
            if (m_map is null || m_map.Length == 0 && type != GroundType.Invalid)
                m_map = Array.ConvertAll(map, i => new GroundMap(i));
            return m_map;
        }
    }

    protected override void OnCreated()
    {
        if (!Awaken)
            Restart();
    }

    public void Restart()
    {
        Awaken = false;
        if (HasInternalErrors || !IsSetupDone)
            return;

        terrainInstance = GetComponent<TerrainLayers>();
        colliderInstance = GetComponent<Collider>();
        if (!colliderInstance)
            type = GroundType.Invalid;
        else
            type = terrainInstance ? GroundType.Terrain : GroundType.Collider;
        if (colliderInstance)
        {
            var entries = Map;
            Array.Resize(ref entries, terrainInstance ? terrainInstance.LayerCount : 1);
            foreach (ref var entry in entries.AsSpan())
                entry.index = Math.Clamp(entry.index, 0, Math.Max(Settings.Grounds.Length - 1, 0));
            m_map = entries;
            if (colliderInstance.Material == null)
                colliderInstance.Material = new PhysicsMaterial
                {
                    Name = Name,
                    Friction = 1f,
                    Bounciness = 0f,
                };
        }
        Awaken = true;
    }

    /// <summary>Returns the share of each layer at a position.</summary>
    public static ReadOnlySpan<float> GetTerrainSplatMapMix(TerrainLayers terrain, Vector3 worldPosition) =>
        terrain.WeightsAt(worldPosition);

    /// <summary>
    /// Returns the index into <see cref="Map"/> for a position. On a terrain, this is the index of the strongest layer. −1 if the mapper is
    /// invalid.
    /// </summary>
    public int MapIndexAt(Vector3 worldPosition)
    {
        if (type != GroundType.Terrain)
            return type == GroundType.Invalid ? -1 : 0;
        var mix = GetTerrainSplatMapMix(terrainInstance!, worldPosition);
        var strongest = mix.Length - 1;
        for (var i = strongest - 1; i >= 0; i--)
            if (mix[i] >= mix[strongest])
                strongest = i;
        return strongest;
    }
}
