using System.Numerics;

namespace ZarnEngine;

sealed partial class NavigationWorld
{
    /// <summary>Maximum distance of a path's start and goal from the ground, in meters.</summary>
    const float Reach = 3f;

    readonly PathSearch longSearch;
    List<LongSearch> waiting = [];
    bool isSearching;

    sealed record LongSearch(Vector3 From, Vector3 To, NavigationPath Path, NavigationAreas Areas, TaskCompletionSource<bool> Answer)
    {
        /// <summary>The result. It is copied to the caller's path only after the search has finished.</summary>
        public NavigationPath Found { get; } = new();
    }

    public bool FindPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas) =>
        Find(search, from, to, path, areas, MaxImmediatePatches);

    public Task<bool> FindLongPath(Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas)
    {
        var one = new LongSearch(from, to, path, areas, new());
        waiting.Add(one);
        return one.Answer.Task;
    }

    bool Find(PathSearch search, Vector3 from, Vector3 to, NavigationPath path, NavigationAreas areas, int maxPatches)
    {
        path.Clear();
        return Mesh.FindNearest(from, Reach, areas, out var start)
            && Mesh.FindNearest(to, Reach, areas, out var end)
            && search.Find(start, end, areas, maxPatches, path);
    }

    async Task SearchAll()
    {
        var all = waiting;
        waiting = [];
        isSearching = true;
        try
        {
            await Background.Run(() =>
            {
                foreach (var one in all)
                    Find(longSearch, one.From, one.To, one.Found, one.Areas, int.MaxValue);
            });
        }
        catch (Exception e)
        {
            Log.Exception(e, null);
        }
        isSearching = false;
        foreach (var one in all)
        {
            one.Path.CopyFrom(one.Found);
            one.Answer.SetResult(one.Found.IsComplete);
        }
    }
}
