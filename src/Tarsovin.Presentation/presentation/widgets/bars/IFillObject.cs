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
    float minFill { get; set; }
    float maxFill { get; set; }
    FillShading shading { get; }

    Node GetSceneObject();
}

/// <summary>What can be done with every fill. A setter skips a value that is already there, unless forced.</summary>
public static class Fills
{
    extension(IFillObject target)
    {
        /// <summary>Written from 0 to 1; it reads back mapped onto the range from minFill to maxFill.</summary>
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

        public float CalculateFill(float v) => Maths.LerpUnclamped(target.minFill, target.maxFill, v);

        /// <summary>False when they are already that way round.</summary>
        public bool SwapColors(bool doSwap) => target.shading.SwapColors(doSwap);

        public Node GetTransform() => target.GetSceneObject();

        public void SetActive(bool beActive) => target.GetSceneObject().Active = beActive;
    }
}
