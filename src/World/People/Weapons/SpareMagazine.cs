namespace ZarnWorld;

/// <summary>The full magazine that the left hand brings from the pouch to a gun.</summary>
[Runtime]
sealed class SpareMagazine(WeaponModel gun)
{
    Skeleton? carrier;
    SceneObject? magazine;

    public void Show(bool isCarried)
    {
        if (isCarried && gun.GetComponentInParent<Skeleton>() is { } body && (!magazine || !ReferenceEquals(body, carrier)))
            Give(body);
        if (magazine && magazine.ActiveSelf != isCarried)
            magazine.SetActive(isCarried);
    }

    void Give(Skeleton body)
    {
        EngineObject.Destroy(magazine);
        carrier = body;
        magazine = new SceneObject("Spare magazine", Grips.In(body, isLeft: true));
        var looks = gun.Magazine!.GetComponent<MeshRenderer>()!;
        magazine.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (looks.Mesh, looks.SharedMaterials));
        // The mesh is positioned relative to the gun, so move its center into the hand.
        magazine.Transform.LocalPosition = -looks.Mesh!.Bounds.Center;
    }

    public void Forget() => EngineObject.Destroy(magazine);
}
