using System.Numerics;
using Silk.NET.OpenGL;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Draws the interface's quads over the finished 3D picture.</summary>
sealed class InterfacePainter
{
    readonly ShaderProgram program = new("interface", []);
    readonly QuadBuffer<InterfaceVertex> quads = new(LayOut);
    int uploadedVersion = -1;

    public void Draw(InterfacePicture picture, int width, int height)
    {
        if (picture.Batches.Length == 0)
            return;
        if (picture.Version != uploadedVersion)
            quads.Fill(picture.Vertices);
        uploadedVersion = picture.Version;

        Blending.Set(BlendMode.Alpha);
        program.Use();
        program.Set("pixel", new Vector2(2f / width, 2f / height));
        program.Set("picture", 0);
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.Enable(EnableCap.Blend);
        Gl.Enable(EnableCap.ScissorTest);
        foreach (ref readonly var batch in picture.Batches)
        {
            var clip = batch.Clip;
            if (clip.Width <= 0 || clip.Height <= 0)
                continue;
            Gl.Scissor(clip.X, height - clip.Y - clip.Height, (uint)clip.Width, (uint)clip.Height);
            TextureSlots.Bind(0, CardTexture.IdOf(batch.Texture));
            quads.Draw(batch.FirstVertex, batch.VertexCount);
        }
        Gl.Disable(EnableCap.ScissorTest);
    }

    static unsafe void LayOut(int offset)
    {
        VertexLayout.Set(0, 2, VertexAttribPointerType.Float, false, sizeof(InterfaceVertex), offset);
        VertexLayout.Set(1, 2, VertexAttribPointerType.Float, false, sizeof(InterfaceVertex), offset + 8);
        VertexLayout.Set(3, 4, VertexAttribPointerType.UnsignedByte, true, sizeof(InterfaceVertex), offset + 16);
    }
}
