namespace com.vantorstudios.foundation;

/// <summary>
/// Stores each border as a ring of linked nodes. A new border is merged into each existing one whose first point it
/// shares.
/// </summary>
public class BorderMerger
{
    const int MaxDrawnNodes = 500;

    public class Node(BorderVertex current)
    {
        public Node? next;
        public BorderVertex current = current;
        public Node? previous;
        public readonly List<Node> inward = [];
        public readonly List<Node> outward = [];
    }

    /// <summary>The first node of each border; after a merge, the one at which the borders were joined.</summary>
    public readonly List<Node> networks = [];

    public void Add(List<BorderVertex> vertices)
    {
        var links = Unroll(vertices);
        if (links.Count == 0)
            Log.Warning("Not adding BorderVertex list. It's empty after generating linked list.");
        else if (!Merge(links))
            networks.Add(links[0]);
    }

    static List<Node> Unroll(List<BorderVertex> vertices)
    {
        List<Node> ring = [];
        foreach (var (index, vertex) in vertices.Index())
        {
            if (vertex.quantized == vertices.Around(index - 1).quantized)
                Log.Debug("Skipping duplicate vertex when unrolling.");
            else
                ring.Add(new Node(vertex));
        }
        foreach (var (index, node) in ring.Index())
            (node.previous, node.next) = (ring.Around(index - 1), ring.Around(index + 1));
        return ring;
    }

    bool Merge(List<Node> links)
    {
        DrawFirstNetwork(Color.Red);
        DrawLoop(links[0], Color.Blue);

        List<Node> matched = [];
        List<Node?> detached = [];
        foreach (var head in networks)
        {
            foreach (var node in links.Where(node => AreAtOnePoint(node, head)))
            {
                matched.Add(node);
                detached.Add(Splice(head, node));
            }
        }

        DrawFirstNetwork(Color.Hex("#ff69b4"));
        foreach (var node in matched)
            DebugGizmos.DrawCube("deleted-add", node.current.position, Color.Red);
        foreach (var node in detached.OfType<Node>())
            DebugGizmos.DrawCube("deleted-existing", node.current.position, Color.Hex("#ffa500"));
        return matched.Count > 0;
    }

    /// <summary>
    /// Joins two rings that meet at the point of both nodes, and share one of the edges there. That edge is removed:
    /// <paramref name="head"/> loses its neighbour at the edge's other end, which is returned, and gets the other
    /// neighbour of <paramref name="node"/> instead. The result is an open chain, because the nodes at the edge's other
    /// end are not linked to each other.
    /// </summary>
    static Node? Splice(Node head, Node node)
    {
        bool sharesNextEdge = AreAtOnePoint(head.next, node.previous);
        Log.Debug("Next match: {0}", sharesNextEdge);

        var released = sharesNextEdge ? head.next : head.previous;
        if (sharesNextEdge)
        {
            released?.previous = null;
            head.next = node.next;
            node.next?.previous = head;
            node.previous?.next = null;
        }
        else
        {
            if (released != null)
            {
                released.next = null;
                head.previous = node.previous;
            }
            node.previous?.next = head;
            node.next?.previous = null;
        }
        node.next = node.previous = null;
        return released;
    }

    static bool AreAtOnePoint(Node? a, Node? b) => a != null && b != null && a.current.quantized == b.current.quantized;

    void DrawFirstNetwork(Color color)
    {
        if (networks.Count > 0)
            DrawLoop(networks[0], color);
    }

    public static void DrawLoop(List<Node> nodes, Color color)
    {
        foreach (var (index, node) in nodes.Index())
            DrawLink(node, nodes.Around(index + 1), color);
    }

    public static void DrawLoop(Node root, Color color)
    {
        var node = root;
        for (int ordinal = 0; ordinal < MaxDrawnNodes; ordinal++)
        {
            if (node.next == null)
                return;
            DrawLink(node, node.next, color);
            DebugGizmos.DrawText("nums", $"{ordinal}", node.current.position);
            node = node.next;
            if (node == root)
                return;
        }
        Log.Error("infinite loop DrawLoop.");
    }

    public static void DrawNode(Node node)
    {
        DrawLink(node, node.next, Color.Yellow);
        DrawLink(node, node.previous, Color.Hex("#800080"));
    }

    static void DrawLink(Node from, Node? to, Color color)
    {
        if (to != null)
            DebugGizmos.DrawLine("loop", from.current.position, to.current.position, color);
    }
}
