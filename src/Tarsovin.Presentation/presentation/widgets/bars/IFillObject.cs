namespace vantor.engine;

public enum FillType
{
    Horizontal,
    Vertical,
    Radial,
    Transparency,
}

/// <summary>
/// A progress bar, ring or timer. The "from" picture and colour are those of the empty part, and the "to" ones those of
/// the filled part.
/// </summary>
public interface IFillObject
{
    float minFill { get; set; }
    float maxFill { get; set; }
    FillShading shading { get; }

    Node GetSceneObject();
}

/// <summary>
/// The properties and methods of all fills. Setters do nothing if the value has not changed, unless <c>forceSet</c> is
/// true.
/// </summary>
public static class Fills
{
    extension(IFillObject target)
    {
        /// <summary>
        /// Set it to a value from 0 to 1. The getter returns that value mapped to the range from minFill to maxFill.
        /// </summary>
        public float fill
        {
            get => target.shading.fill;
            set => target.SetFill(target.CalculateFill(value));
        }

        public Picture? fromSprite
        {
            get => target.shading.fromSprite;
            set => target.SetFromSprite(value);
        }

        public Picture? toSprite
        {
            get => target.shading.toSprite;
            set => target.SetToSprite(value);
        }

        public Color fromColor
        {
            get => target.shading.fromColor;
            set => target.SetFromColor(value);
        }

        public Color toColor
        {
            get => target.shading.toColor;
            set => target.SetToColor(value);
        }

        public Vector2 pivot
        {
            get => target.shading.pivot;
            set => target.SetPivot(value);
        }

        public FillType fillType
        {
            get => target.shading.fillType;
            set => target.SetFillType(value);
        }

        public bool flip
        {
            get => target.shading.flip;
            set => target.SetFlip(value);
        }

        public bool grayscale
        {
            get => target.shading.grayscale;
            set => target.SetGrayscale(value);
        }

        public bool areColorsSwapped => target.shading.areColorsSwapped;

        /// <summary>Sets the fill directly, without mapping it to the range from minFill to maxFill.</summary>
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

        public float CalculateFill(float v) => Maths.LerpUnclamped(target.minFill, target.maxFill, v);

        /// <summary>Returns whether the two colours have changed places.</summary>
        public bool SwapColors(bool doSwap) => target.shading.SwapColors(doSwap);

        public Node GetTransform() => target.GetSceneObject();

        public void SetActive(bool beActive) => target.GetSceneObject().Active = beActive;
    }
}
