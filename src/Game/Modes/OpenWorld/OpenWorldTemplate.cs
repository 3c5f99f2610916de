using System.Numerics;

namespace ZarnStudios;

/// <summary>Makes the template of the open world from the city's plan. The ground comes by itself, and so does what stands in the cells.</summary>
public static class OpenWorldTemplate
{
    public static SceneObject Make()
    {
        var plan = CityPlan.Get();
        CityCells.Register(Game.Current.Assets, plan);
        return Game.Current.Scenes.MakeTemplate("Open world", root =>
        {
            root.AddComponent<TreeSwitcher>();
            DistanceLODWithProbes[] cells = [.. plan.Cells.Select(cell => AddCell(cell, root.Transform))];
            root.AddComponent<GP_Environment>(e =>
            {
                e.lods = cells;
                (e.highDeviceLight, e.characterLight) = (AddLight("Sun", TimeOfDay.Noon, isOn: true), AddLight("Indoors", TimeOfDay.Indoors, isOn: false));
                (e.PoliceOfficeStr, e.BankStr) = ("Interiors/Police office", "Interiors/Bank");
                e.policeOfficeInsidePoint = PointOf(CitySite.PoliceOffice);
                e.bankOfficeInsidePoint = PointOf(CitySite.Bank);
            });

            Light AddLight(string name, TimeOfDay hour, bool isOn)
            {
                var light = new SceneObject(name, root.Transform);
                light.SetActive(isOn);
                light.AddComponent<HourOfPlace>(h => h.Hour = hour);
                return light.AddComponent<Light>();
            }

            Transform PointOf(CitySite site)
            {
                var point = new SceneObject(site.Name, root.Transform).Transform;
                point.SetPositionAndRotation(site.Ground, Rotations.FromEuler(0f, site.Heading, 0f));
                return point;
            }
        });
    }

    static DistanceLODWithProbes AddCell(CityCell cell, Transform root) =>
        new SceneObject($"{cell}", root).AddComponent<DistanceLODWithProbes>(c =>
            (c.lod0Reference, c.lod1Reference, c.tmpPos) = (CityCells.FineKey(cell), CityCells.PlainKey(cell), cell.Middle));
}
