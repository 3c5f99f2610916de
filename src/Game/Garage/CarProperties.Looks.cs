using System.Numerics;
using Nimbo;

namespace ZarnStudios;

public sealed partial class CarProperties
{
    const string OwnMark = " (Instance)";

    [Runtime]
    CarModel? model;

    /// <summary>What hangs on the car now, by kind; a kind that is missing is as the car was sold.</summary>
    [Runtime]
    readonly Dictionary<CarPart, (string Item, SceneObject[] Objects)> fitted = [];

    protected override void OnCreated()
    {
        model = GetComponent<CarModel>();
        if (!model)
            return;
        // Copies of one car would share their paints otherwise.
        bodyMaterial = model.BodyPaint = Own(model.BodyPaint);
        bodyNOTAOMaterial = model.BodyPaintPlain = Own(model.BodyPaintPlain);
        rimColor = model.RimPaint = Own(model.RimPaint);
        GiveOwnPaints(SceneObject);
    }

    static Material? Own(Material? shared) => shared ? new(shared) { Name = PlainName(shared) + OwnMark } : null;

    static string PlainName(Material material) =>
        material.Name.EndsWith(OwnMark, StringComparison.Ordinal) ? material.Name[..^OwnMark.Length] : material.Name;

    /// <summary>The car's own in the places of those of the same name.</summary>
    void GiveOwnPaints(SceneObject tree)
    {
        Material?[] paints = [bodyMaterial, bodyNOTAOMaterial, rimColor];
        foreach (var renderer in tree.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
        {
            var worn = renderer.SharedMaterials;
            for (var i = 0; i < worn.Length; i++)
                if (worn[i] is { } material && Array.Find(paints, p => p is not null && PlainName(p) == PlainName(material)) is { } own)
                    worn[i] = own;
        }
    }

    /// <summary>
    /// Paints it or fits a part, by the item's category. The part's shape should be ready: <see cref="CarPartTemplates.Prepare"/>.
    /// </summary>
    public void PutOn(NimboBaseItem item)
    {
        var look = CarLook.Of(item.Category);
        if (look == CarLook.BodyColor)
        {
            var paint = PaintText.Parse(item.Description);
            paint.ApplyTo(bodyMaterial);
            paint.ApplyTo(bodyNOTAOMaterial);
        }
        else if (look == CarLook.WheelColor)
            PaintText.Parse(item.Description).ApplyTo(rimColor);
        else if (look?.Part is { } part)
            Fit(part, item);
    }

    void Fit(CarPart part, NimboBaseItem item)
    {
        if (!model || fitted.TryGetValue(part, out var worn) && worn.Item == item.ItemID)
            return;
        foreach (var one in worn.Objects ?? [])
            Destroy(one);
        fitted.Remove(part);
        // Number 0 is on the car already: nothing covers it any more.
        if (IsStock(item.ItemID) || item.GetLinkedPrefab() is not { } template)
            return;
        fitted[part] = (
            item.ItemID,
            part == CarPart.Rims ? [.. model.Wheels.Select(wheel => Hang(template, wheel.Rim))] : [Hang(template, model.Chassis)]
        );
    }

    /// <summary>On the car as it is sold: "hd_0_car16".</summary>
    internal static bool IsStock(string itemId) => itemId.Split('_') is [.., "0", _];

    SceneObject Hang(SceneObject template, Transform parent)
    {
        var copy = SceneObject.Instantiate(template, parent);
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        GiveOwnPaints(copy);
        return copy;
    }

    /// <summary>Takes over what the catalogue says about the car.</summary>
    public void Describe(NimboBaseItem item)
    {
        _carData.itemID = item.ItemID;
        _carData.carName = item.DisplayName;
        _carData.carSeries = _carData.carDesc = item.Description;
        foreach (var (currency, amount) in item.Prices ?? [])
            (_carData.currencyType, _carData.price) = (currency, (int)amount);
        if (item.GetCustomData<Nimbo.CarData>() is not { } figures)
            return;
        (_carData.baseNitro, _carData.basePower, _carData.baseAcce, _carData.baseHandling) = (
            figures.nitro,
            figures.power,
            figures.acce,
            figures.handling
        );
        (_carData.cls, _carData.ppBase, _carData.sellPrice) = (figures.cls, figures.ppBase, figures.sellPrice);
    }
}
