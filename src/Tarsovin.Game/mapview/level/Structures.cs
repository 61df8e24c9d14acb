namespace vantor.game;

/// <summary>Bridges and the dam: models with a part for each state, of which one is visible at a time.</summary>
public static class Structures
{
    /// <summary>The length of the models, along x.</summary>
    public const float ModelLength = 100;

    /// <summary>A model stretched over a span. Its animator's "Stage" selects the visible part.</summary>
    public static Animator Span(
        string modelName,
        Vector3 from,
        Vector3 to,
        ShaderMaterial material,
        float widthScale = 1
    )
    {
        var node = Resources.Load<Model>($"models/map/{modelName}")?.Build(modelName) ?? new Node(modelName);
        node.Position = (from + to) / 2;
        node.Angle = (to - from).XY().AngleDegrees();
        node.Scale = new(Vector2.Distance(from.XY(), to.XY()) / ModelLength, widthScale, 1);
        foreach (var part in node.GetAllInChildren<MeshNode>())
            part.Material = material;

        void ShowStage(int stage)
        {
            foreach (var (index, part) in node.Children.Index())
                part.Active = index == stage;
        }
        ShowStage(0);
        return node.Attach(new Animator().Parameter("Stage", ShowStage));
    }
}
