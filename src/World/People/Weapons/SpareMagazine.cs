namespace ZarnWorld;

/// <summary>The full magazine that the left hand brings from the pouch to a gun.</summary>
[Runtime]
sealed class SpareMagazine(WeaponModel gun)
{
    Skeleton? carrier;
    SceneObject? thing;

    public void Show(bool isCarried)
    {
        if (isCarried && gun.GetComponentInParent<Skeleton>() is { } body && (!thing || !ReferenceEquals(body, carrier)))
            Give(body);
        if (thing && thing.ActiveSelf != isCarried)
            thing.SetActive(isCarried);
    }

    void Give(Skeleton body)
    {
        EngineObject.Destroy(thing);
        carrier = body;
        thing = new SceneObject("Spare magazine", Grips.In(body, isLeft: true));
        var looks = gun.Magazine!.GetComponent<MeshRenderer>()!;
        thing.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (looks.Mesh, looks.SharedMaterials));
        // The mesh is positioned relative to the gun, so move its center into the hand.
        thing.Transform.LocalPosition = -looks.Mesh!.Bounds.Centre;
    }

    public void Forget() => EngineObject.Destroy(thing);
}
