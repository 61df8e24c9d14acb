namespace vantor.ui;

/// <summary>Turns its node round while the language reads from right to left.</summary>
sealed class ReadingDirection : Component
{
    protected override void WhenEnabled() => Node.Scale = new(Label.ReadingDirection, 1, 1);
}
