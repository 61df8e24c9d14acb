namespace vantor.ui;

/// <summary>Turns its node round while the language reads from right to left.</summary>
sealed class ReadingDirection : Component
{
    protected override void WhenEnabled() => Turn();

    // The language can change while it is on show.
    protected override void EachFrame() => Turn();

    void Turn() => Node.Scale = new(Label.ReadingDirection, 1, 1);
}
