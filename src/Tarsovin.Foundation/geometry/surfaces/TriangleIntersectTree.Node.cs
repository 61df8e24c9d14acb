/*
 * Finds the triangle at a 2D point with a binary tree of rectangles. A leaf collects triangles
 * until there are more than the tree's splitThreshold, then halves its area and hands them down. A
 * triangle with corners in just one half goes to that half; one with corners in both stays at the
 * node. Searches skip a node whose area does not contain the point. Nodes keep no reference to the
 * TriangleIntersectTree, so callers pass it in for its area, threshold and counters.
 */
namespace com.vantorstudios.foundation;

public partial class TriangleIntersectTree
{
    public class TriangleTreeNode
    {
        // Stops the splitting of triangles at the same position, which would always end up in the same half.
        const int MaxLevel = 32;

        readonly List<Triangle> triangles = [];
        readonly List<Triangle> overlapping = [];

        public Rect rectArea { get; set; }
        public TriangleTreeNode? parent { get; set; }

        /// <summary>The two halves of the area; null for a leaf.</summary>
        public TriangleTreeNode[]? children { get; set; }
        public int level { get; set; }

        /// <summary>The triangles of a leaf. Other nodes have none.</summary>
        public List<Triangle> GetTriangles() => triangles;

        /// <summary>The triangles that have corners in both halves.</summary>
        public List<Triangle> GetOverlapping() => overlapping;

        public void Add(List<Triangle> faces, TriangleIntersectTree tree) =>
            faces.ForEach(triangle => Add(triangle, tree));

        public void Add(Triangle triangle, TriangleIntersectTree tree)
        {
            // The root gets the area of the whole tree when the first triangle is added.
            if (rectArea.Width == 0 || rectArea.Height == 0)
                rectArea = tree.triangleSource;

            if (children != null)
            {
                if (!AddToHalves(triangle, children, tree))
                    Log.Warning("Triangle is outside the tree (Add)!?");
                return;
            }
            triangles.Add(triangle);
            // With a threshold of 4, the fifth triangle causes a split. Overlapping triangles do
            // not count. A leaf at MaxLevel keeps growing instead.
            if (triangles.Count > tree.splitThreshold && level < MaxLevel)
                Split(tree);
        }

        public void Split(TriangleIntersectTree tree)
        {
            // Even levels halve the width, odd levels the height: 8 x 4 at level 0 gives two
            // halves of 4 x 4, and each of these gives two of 4 x 2.
            var step = rectArea.Size * 0.5f * (level % 2 == 0 ? Vector2.UnitX : Vector2.UnitY);
            var halves = children = [Half(rectArea.Min), Half(rectArea.Min + step)];
            // This can split a half in turn, but never changes the list being looped over.
            foreach (var triangle in triangles)
            {
                if (!AddToHalves(triangle, halves, tree))
                    Log.Warning("Triangle is outside the tree (Split)!?");
            }
            tree.nodeCount += 2;
            tree.depth++; // Counts splits, not levels.
            triangles.Clear();

            TriangleTreeNode Half(Vector2 corner) =>
                new()
                {
                    rectArea = new Rect(corner, rectArea.Size - step),
                    parent = this,
                    level = level + 1,
                };
        }

        public Triangle? FindAt(Vector2 point)
        {
            if (!rectArea.Contains(point))
                return null;
            // Triangles held here are tried before those in the halves, so where faces overlap,
            // insertion order alone does not decide the result.
            return overlapping.Concat(triangles).FirstOrDefault(triangle => triangle.Contains(point))
                ?? children?[0].FindAt(point)
                ?? children?[1].FindAt(point);
        }

        /// <summary>
        /// Stops at the first list that holds this instance. Halves that become empty are not
        /// merged.
        /// </summary>
        public bool Remove(Triangle t) =>
            ContainsCornerOf(t)
            && (overlapping.Remove(t) || triangles.Remove(t) || (children ?? []).Any(half => half.Remove(t)));

        /// <summary>
        /// The node becomes a leaf again, but keeps its area and level.
        /// </summary>
        public void Clear()
        {
            children = null;
            triangles.Clear();
            overlapping.Clear();
        }

        /// <summary>
        /// Returns false if neither half contains a corner; the triangle is then stored in neither
        /// half nor here.
        /// </summary>
        bool AddToHalves(Triangle triangle, TriangleTreeNode[] halves, TriangleIntersectTree tree)
        {
            var touched = Array.FindAll(halves, half => half.ContainsCornerOf(triangle));
            if (touched is [var only])
                only.Add(triangle, tree);
            else if (touched.Length > 1)
                overlapping.Add(triangle);
            return touched.Length > 0;
        }

        bool ContainsCornerOf(Triangle triangle) => triangle.vertices.Any(corner => rectArea.Contains(corner.Planar));
    }
}
