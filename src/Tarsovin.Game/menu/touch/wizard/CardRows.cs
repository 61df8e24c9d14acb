namespace vantor.menu;

/// <summary>Two rows of cards of equal size. The upper row is filled first.</summary>
public class CardRows : Widget
{
    public readonly Widget topRow = Row().Gap(TouchLook.Gap).Grow();
    public readonly Widget bottomRow = Row().Gap(TouchLook.Gap).Grow();

    readonly int columns;

    public CardRows(int columns)
    {
        this.columns = columns;
        this.Containing(topRow.MaxHeight(440), bottomRow.MaxHeight(440)).AsColumn().Gap(TouchLook.Gap).AlignMiddle();
    }

    public void AddCard(Widget card) =>
        (topRow.Children.Count < columns ? topRow : bottomRow).Add(TouchLook.Share(card));
}
