namespace Utilities;

public static class Bezier
{
    /// <summary>
    /// The older storage format of a path: an anchor, two control points, the next anchor, and so on. A closed path ends at its first
    /// point.
    /// </summary>
    public sealed class Path
    {
        const int PointsPerSegment = 3;

        public List<Vector3> points = [];
        public bool loopedPath;

        public int PointsCount => points.Count;
        public int SegmentsCount => points.Count / PointsPerSegment;
        public bool LoopedPath => SegmentsCount > 0 && loopedPath;

        /// <summary>Returns an anchor, two control points, and the next anchor.</summary>
        public Vector3[] GetSegmentPoints(int index)
        {
            if (SegmentsCount == 0)
                return [];
            var first = index * PointsPerSegment;
            return [points[first], points[first + 1], points[first + 2], points[LoopIndex(first + PointsPerSegment)]];
        }

        public int LoopIndex(int index) => points.Count == 0 ? index : (index % points.Count + points.Count) % points.Count;
    }
}
