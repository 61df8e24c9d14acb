using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>The vertex attributes of every shader, in the order of their locations.</summary>
/// <param name="SecondUv">For quads, its x is the fraction that is drawn. See <see cref="Quad.Fill"/>.</param>
readonly record struct Vertex(Vector3 Position, Vector2 Uv, Color Color, Vector3 Normal, Vector2 SecondUv);

/// <summary>Indexed triangles in the graphics card's memory.</summary>
sealed unsafe class VertexBuffer : IDisposable
{
    readonly GL gl;
    readonly uint vertexArray;
    readonly uint vertexBuffer;
    readonly uint indexBuffer;
    uint indexCount;

    public VertexBuffer(GL gl)
    {
        this.gl = gl;
        (vertexArray, vertexBuffer, indexBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);

        uint location = 0;
        int offset = 0;
        // The number of floats in each field of Vertex.
        foreach (int floats in (ReadOnlySpan<int>)[3, 2, 4, 3, 2])
        {
            gl.EnableVertexAttribArray(location);
            gl.VertexAttribPointer(
                location++,
                floats,
                VertexAttribPointerType.Float,
                false,
                (uint)sizeof(Vertex),
                (void*)offset
            );
            offset += floats * sizeof(float);
        }
    }

    public void Fill(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, BufferUsageARB usage)
    {
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, usage);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, usage);
        indexCount = (uint)indices.Length;
    }

    public void Draw()
    {
        gl.BindVertexArray(vertexArray);
        gl.DrawElements(PrimitiveType.Triangles, indexCount, DrawElementsType.UnsignedInt, null);
    }

    public void Dispose()
    {
        gl.DeleteVertexArray(vertexArray);
        gl.DeleteBuffer(vertexBuffer);
        gl.DeleteBuffer(indexBuffer);
    }
}
