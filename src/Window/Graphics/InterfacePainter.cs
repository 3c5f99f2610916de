using System.Numerics;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Draws the interface's quads over the finished 3D picture.</summary>
sealed unsafe class InterfacePainter
{
    /// <summary>What 16-bit indices reach.</summary>
    const int MaxQuads = 16384;

    readonly ShaderProgram program = new("interface", []);
    readonly uint array, indices;
    uint buffer;
    int capacity;
    int uploadedVersion = -1;

    public InterfacePainter()
    {
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var corners = new ushort[MaxQuads * 6];
        for (var i = 0; i < corners.Length; i++) corners[i] = (ushort)(i / 6 * 4 + (i % 6) switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 });
        fixed (ushort* first = corners) indices = Rlgl.LoadVertexBufferElement(first, corners.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public void Draw(InterfacePicture picture, int width, int height)
    {
        if (picture.Batches.Length == 0) return;
        Rlgl.EnableVertexArray(array);
        Upload(picture);
        program.Use();
        program.Set("pixel", new Vector2(2f / width, 2f / height));
        program.Set("picture", 0);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableScissorTest();
        foreach (ref readonly var batch in picture.Batches)
        {
            var clip = batch.Clip;
            if (clip.Width <= 0 || clip.Height <= 0) continue;
            Rlgl.Scissor(clip.X, height - clip.Y - clip.Height, clip.Width, clip.Height);
            CardTexture.Bind(0, CardTexture.IdOf(batch.Texture));
            for (var done = 0; done < batch.VertexCount; done += MaxQuads * 4)
            {
                PointAt(batch.FirstVertex + done);
                Rlgl.DrawVertexArrayElements(0, Math.Min(batch.VertexCount - done, MaxQuads * 4) / 4 * 6, null);
            }
        }
        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    void Upload(InterfacePicture picture)
    {
        if (picture.Version == uploadedVersion) return;
        uploadedVersion = picture.Version;
        fixed (InterfaceVertex* first = picture.Vertices)
        {
            if (picture.Vertices.Length > capacity)
            {
                if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
                capacity = (int)BitOperations.RoundUpToPowerOf2((uint)picture.Vertices.Length);
                buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(InterfaceVertex), true);
            }
            Rlgl.UpdateVertexBuffer(buffer, first, picture.Vertices.Length * sizeof(InterfaceVertex), 0);
        }
    }

    void PointAt(int firstVertex)
    {
        var offset = firstVertex * sizeof(InterfaceVertex);
        Rlgl.EnableVertexBuffer(buffer);
        VertexLayout.Set(0, 2, VertexLayout.Float, false, sizeof(InterfaceVertex), offset);
        VertexLayout.Set(1, 2, VertexLayout.Float, false, sizeof(InterfaceVertex), offset + 8);
        VertexLayout.Set(3, 4, VertexLayout.Byte, true, sizeof(InterfaceVertex), offset + 16);
    }
}
