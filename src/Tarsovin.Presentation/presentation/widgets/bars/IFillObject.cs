namespace vantor.engine;

public enum FillType
{
    Horizontal,
    Vertical,
    Radial,
    Transparency,
}

/// <summary>A bar, ring or timer: the "from" look where it is empty, and the "to" look where it has filled.</summary>
public interface IFillObject
{
    /// <summary>Written from 0 to 1; it reads back mapped onto the range from minFill to maxFill.</summary>
    float fill { get; set; }
    Picture? fromSprite { get; set; }
    Picture? toSprite { get; set; }
    Color fromColor { get; set; }
    Color toColor { get; set; }
    Vector2 pivot { get; set; }
    FillType fillType { get; set; }
    bool flip { get; set; }
    bool grayscale { get; set; }
    FillShading shading { get; }

    Node GetSceneObject();
    Node GetTransform();
    void SetActive(bool beActive);
}

/// <summary>The setters behind a fill's properties. Each skips a value that is already there, unless forced.</summary>
public static class FillSetters
{
    extension(IFillObject target)
    {
        /// <summary>Takes the amount as it stands, without mapping it onto the fill's range.</summary>
        public void SetFill(float value, bool forceSet = false) => target.shading.SetFill(value, forceSet);

        public void SetFromSprite(Picture? value, bool forceSet = false) =>
            target.shading.SetFromSprite(value, forceSet);

        public void SetToSprite(Picture? value, bool forceSet = false) => target.shading.SetToSprite(value, forceSet);

        public void SetFromColor(Color value, bool forceSet = false) => target.shading.SetFromColor(value, forceSet);

        public void SetToColor(Color value, bool forceSet = false) => target.shading.SetToColor(value, forceSet);

        public void SetPivot(Vector2 value, bool forceSet = false) => target.shading.SetPivot(value, forceSet);

        public void SetFillType(FillType value, bool forceSet = false) => target.shading.SetFillType(value, forceSet);

        public void SetFlip(bool value, bool forceSet = false) => target.shading.SetFlip(value, forceSet);

        public void SetGrayscale(bool value, bool forceSet = false) => target.shading.SetGrayscale(value, forceSet);
    }
}
