/*
 * Turns the outlines from WeaponShapes into meshes with materials, and caches both by key. Models
 * of the same item therefore share mesh and material objects, and a change to one shows on them
 * all.
 */
using System.Collections.Concurrent;

namespace ZarnWorld;

/// <summary>Meshes of the items that people can hold, each made once.</summary>
static class WeaponMeshes
{
    static readonly ConcurrentDictionary<HeldItem, (string Part, Mesh Mesh, Material[] Materials)[]> made = [];
    static readonly ConcurrentDictionary<string, Material> materials = [];

    public static (string Part, Mesh Mesh, Material[] Materials)[] Of(HeldItem thing) => made.GetOrAdd(thing, static thing => [
                .. WeaponShapes
                    .Of(thing)
                    .Select(part =>
                    {
                        // The slot names come back with the mesh, and the materials keep their
                        // order, so index i of both belongs together.
                        var (mesh, slots) = part.Shape.Build($"{thing} {part.Name}");
                        return (part.Name, mesh, slots.Select(MaterialOf).ToArray());
                    }),
            ]);

    /// <summary>
    /// The slot name is the whole key, so "Steel" is one material across all items.
    /// </summary>
    static Material MaterialOf(string slot) => materials.GetOrAdd(slot, static slot => new(slot)
            {
                Metallic = slot == "Steel" ? 0.75f : 0f,
                Smoothness = slot switch
                {
                    "Steel" => 0.62f,
                    "Wood" => 0.45f,
                    "Glass" => 0.95f,
                    _ => 0.25f,
                },
                Emission = slot == "Glass" ? new(0.10f, 0.13f, 0.16f) : Color.Black,
            });
}
