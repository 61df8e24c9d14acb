using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// An array of floats with element-wise arithmetic. Assigning it shares the elements; constructors and operators copy
/// them.
/// </summary>
public struct ValArray : IEnumerable<float>
{
    float[] data;

    public ValArray()
        : this(0) { }

    public ValArray(int size) => data = new float[size];

    public ValArray(float[] data) => this.data = [.. data];

    public ValArray(ValArray source)
        : this(source.data) { }

    public readonly int Length => data.Length;

    public readonly float this[int index]
    {
        get => data[index];
        set => data[index] = value;
    }

    public static ValArray operator +(ValArray values, float num) => values.Mapped(value => value + num);

    public static ValArray operator -(ValArray values, float num) => values + -num;

    public static ValArray operator *(ValArray values, float num) => values.Mapped(value => value * num);

    public static ValArray operator /(ValArray values, float num) => values.Mapped(value => value / num);

    /// <summary>
    /// Replaces all elements. A collection initialiser must therefore add them in one call, with inner braces:
    /// <c>new ValArray { { 1, 2, 3 } }</c>.
    /// </summary>
    public void Add(float first, params float[] further) => data = [first, .. further];

    public readonly float Sum() => data.Sum();

    /// <summary>Changes the elements in place.</summary>
    public readonly ValArray Clamp(float min, float max)
    {
        data.Transform(value => Maths.Clamp(value, min, max));
        return this;
    }

    public readonly ValArray Clamp01() => Clamp(0, 1);

    public readonly IEnumerator<float> GetEnumerator() => data.AsEnumerable().GetEnumerator();

    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    readonly ValArray Mapped(Func<float, float> transform) => new() { data = data.Map(transform) };
}
