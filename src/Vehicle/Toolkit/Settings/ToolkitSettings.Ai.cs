namespace Rigwork.Base;

public partial class ToolkitSettings
{
    /// <summary>Whether AI drivers look further ahead at higher speeds.</summary>
    public bool useDynamicAIPathPointDistance = true;

    Utility.Interval aiPathPointDistanceInterval = new(5f, 20f, false, true);
    float aiPathPointDistance = 20f;
    float aiPathSpacedPointsSpacing = 2f;
    int aiPathLengthSamples = 128;
    float aiReverseTimeout = 1.5f;
    float aiReverseTimeSpan = 1.5f;

    /// <summary>Distance that AI drivers look ahead, in meters, depending on their speed.</summary>
    public Utility.Interval AIPathPointDistanceInterval
    {
        get => aiPathPointDistanceInterval;
        set => aiPathPointDistanceInterval = new(Utility.AtLeast(value.min, 0.1f), value.max, false, true);
    }

    public float AIPathPointDistance
    {
        get => aiPathPointDistance;
        set => aiPathPointDistance = Utility.AtLeast(value, 0.1f);
    }

    /// <summary>Distance between the points of a path, in meters.</summary>
    public float AIPathSpacedPointsSpacing
    {
        get => aiPathSpacedPointsSpacing;
        set => aiPathSpacedPointsSpacing = Utility.AtLeast(value, 0.1f);
    }

    public float AIPathSpacedPointsPerMeter
    {
        get => 1f / aiPathSpacedPointsSpacing;
        set => aiPathSpacedPointsSpacing = 1f / Utility.Limit(value, 0.1f, 20f);
    }

    /// <summary>Number of samples on each curve when the length of a path is measured.</summary>
    public int AIPathLengthSamples
    {
        get => aiPathLengthSamples;
        set => aiPathLengthSamples = Math.Max(value, 1);
    }

    /// <summary>
    /// How long a car must be stuck before it reverses for the first time, in seconds. Each further attempt starts later.
    /// </summary>
    public float AIReverseTimeout
    {
        get => aiReverseTimeout;
        set => aiReverseTimeout = Utility.AtLeast(value, 0f);
    }

    /// <summary>How long a stuck car reverses the first time, in seconds. Each further attempt takes longer.</summary>
    public float AIReverseTimeSpan
    {
        get => aiReverseTimeSpan;
        set => aiReverseTimeSpan = Utility.AtLeast(value, 0f);
    }

    // ---- Chasing ----

    /// <summary>Indexes of the layers whose cars chase the player.</summary>
    public List<int> aiChasePlayerLayers = [];

    /// <summary>Pairs of layer indexes: cars of the first layer chase those of the second.</summary>
    public List<(int Chaser, int Chased)> aiChaseLayerPairs = [];

    public bool CanAIChasePlayer(string layer) =>
        VehicleAILayer.GetLayerIndexFromName(layer) is >= 0 and var index && CanAILayerChasePlayer(index);

    public bool CanAILayerChasePlayer(int layer)
    {
        if (aiChasePlayerLayers.Count == 0)
            return false;
        CheckLayer(layer, nameof(layer), "Could not get AI layer chasing value");
        return aiChasePlayerLayers.Contains(layer);
    }

    public bool CanAILayersChase(string layer1, string layer2) =>
        VehicleAILayer.GetLayerIndexFromName(layer1) is >= 0 and var chaser
        && VehicleAILayer.GetLayerIndexFromName(layer2) is >= 0 and var chased
        && CanAILayersChase(chaser, chased);

    public bool CanAILayersChase(int layer1, int layer2)
    {
        if (aiChaseLayerPairs.Count == 0)
            return false;
        CheckLayer(layer1, nameof(layer1), "Could not get AI layer chase value");
        CheckLayer(layer2, nameof(layer2), "Could not get AI layer chase value");
        return layer1 != layer2 && aiChaseLayerPairs.Contains((layer1, layer2));
    }

    // The chase relations can be set only before the game's first scene. Later calls are ignored.

    public void SetAILayerChasePlayer(string layer, bool state)
    {
        if (VehicleAILayer.GetLayerIndexFromName(layer) is >= 0 and var index)
            SetAILayerChasePlayer(index, state);
    }

    public void SetAILayerChasePlayer(int layer, bool state)
    {
        if (IsPlaying)
            return;
        CheckLayer(layer, nameof(layer), "Could not set AI layer chase value");
        aiChasePlayerLayers.Remove(layer);
        if (state)
            aiChasePlayerLayers.Add(layer);
    }

    public void SetAILayerPairChase(string layer1, string layer2, bool state)
    {
        if (
            VehicleAILayer.GetLayerIndexFromName(layer1) is >= 0 and var chaser
            && VehicleAILayer.GetLayerIndexFromName(layer2) is >= 0 and var chased
        )
            SetAILayerPairChase(chaser, chased, state);
    }

    public void SetAILayerPairChase(int layer1, int layer2, bool state)
    {
        if (IsPlaying)
            return;
        CheckLayer(layer1, nameof(layer1), "Could not set AI layer chase value");
        CheckLayer(layer2, nameof(layer2), "Could not set AI layer chase value");
        if (layer1 == layer2)
            return;
        aiChaseLayerPairs.Remove((layer1, layer2));
        if (state)
            aiChaseLayerPairs.Add((layer1, layer2));
    }

    static bool IsPlaying => Game.Current.Scenes.Active.Name != "";

    void CheckLayer(int layer, string name, string what)
    {
        if (layer < 0 || layer >= AILayers.Length)
            throw new IndexOutOfRangeException($"{what} as index `{name}` is out of range.");
    }
}
