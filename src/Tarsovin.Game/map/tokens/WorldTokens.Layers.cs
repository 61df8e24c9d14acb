/*
 * Decides under which root node a token hangs and how deep it is drawn. Spawning takes the parent
 * from GetRoot and then an index from the token's Layer, which turns it into a z coordinate;
 * destroying the token gives the index back. The Layer is looked up anew from the token's sort
 * layer each time, so that value must stay the same while the token holds an index.
 */
namespace vantor.game;

public partial class WorldTokens
{
    readonly Dictionary<int, Layer> layers = [];
    readonly Dictionary<string, TokenRoot> roots = [];

    /// <summary>Assigns the depths of one drawing layer. A higher index is nearer to the viewer.</summary>
    public class Layer(int tokenSortLayer)
    {
        public readonly int tokenSortLayer = tokenSortLayer;
        /// <summary>
        /// Free indices, reused oldest first. None is above highestIndex, so ++highestIndex gives
        /// one that is not in use.
        /// </summary>
        readonly LinkedList<int> available = [];
        int highestIndex;

        /// <summary>Reserves an index until <see cref="Return"/> frees it.</summary>
        public int GetIndex()
        {
            if (available.First is not { Value: var index })
                return ++highestIndex;
            available.RemoveFirst();
            return index;
        }

        /// <summary>
        /// Call it once for each index handed out. Freeing the same index twice could leave two
        /// tokens at one depth.
        /// </summary>
        public void Return(Token token)
        {
            if (token.zIndex == highestIndex)
                highestIndex--;
            else
                available.AddLast(token.zIndex);
        }

        public void MoveToTop(Token token)
        {
            if (token.zIndex >= highestIndex)
                return;
            // With 1, 2 and 3 in use, raising the token at 1 frees 1 and gives it 4. The next
            // token to spawn gets 1 and lies beneath the others.
            Return(token);
            Place(token, token.Node.Position.XY(), ++highestIndex);
        }

        public void SetIndex(Token token) => SetIndex(token, token.Node.Position.XY());

        public void SetIndex(Token token, Vector2 position) => Place(token, position, GetIndex());

        void Place(Token token, Vector2 position, int index)
        {
            token.zIndex = index;
            // A smaller z is nearer: in sort layer 5, index 25 gives 4.75 and index 1 gives 4.99.
            token.Node.Position = position.ToVector3(tokenSortLayer - index / 100f);
        }
    }

    /// <summary>A node that tokens are created under. It must stand at x = y = 0.</summary>
    public record TokenRoot(Node root);

    public void MoveToTop(Token token) => GetLayer(token).MoveToTop(token);

    Layer GetLayer(Token token)
    {
        if (!layers.TryGetValue(token.tokenSortLayer, out var layer))
            layers[token.tokenSortLayer] = layer = new Layer(token.tokenSortLayer);
        return layer;
    }

    void FindRoots()
    {
        var parent = Scenes.FindNamed("Tokens");
        if (parent == null)
        {
            Log.Error("Could not find hardcoded token root. Creating one ad-hoc now; at least the game won't crash.");
            Scenes.Add(parent = new Node("Tokens"));
        }

        // In reverse order, so of two children with the same name the later one is kept.
        foreach (var child in parent.Children.Reverse())
        {
            if (roots.TryAdd(child.Name, new TokenRoot(child)))
                Log.Verbose("Adding token root '{0}' at absolute z-index {1}", child.Name, child.WorldPosition.Z);
            else
                Log.Warning("Root layer '{0}' is already added to the system. Ignoring the new one.", child.Name);
        }
    }

    TokenRoot GetRoot(Token token)
    {
        // Tokens without a sceneRoot share one root that is literally named "null".
        string name = string.IsNullOrEmpty(token.sceneRoot) ? "null" : token.sceneRoot;
        if (roots.TryGetValue(name, out var known))
            return known;

        Log.Warning(
            "Could not find token root with name '{0}', creating one now such that the game won't crash.",
            name
        );
        var root = new Node(name);
        Scenes.Add(root);
        return roots[name] = new TokenRoot(root);
    }
}
