namespace vantor.engine;

/// <summary>Gives the rows of its list alternating colours.</summary>
public class AlternateDropdownColor : Component
{
    public Color evenColor = Color.Blue;
    public Color oddColor = Color.Red;

    protected override void WhenStarted() =>
        Node.Children.ForEach((row, i) => row.Get<Control>()?.Color = i % 2 == 0 ? evenColor : oddColor);
}
