using System.Numerics;
using Raylib_cs;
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
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.EnableScissorTest();
        foreach (ref readonly var batch in picture.Batches)
        {
            var clip = batch.Clip;
            if (clip.Width <= 0 || clip.Height <= 0)
                continue;
            Rlgl.Scissor(clip.X, height - clip.Y - clip.Height, clip.Width, clip.Height);
            TextureSlots.Bind(0, CardTexture.IdOf(batch.Texture));
            quads.Draw(batch.FirstVertex, batch.VertexCount);
        }
        Rlgl.DisableScissorTest();
    }

    static unsafe void LayOut(int offset)
    {
        VertexLayout.Set(0, 2, VertexLayout.Float, false, sizeof(InterfaceVertex), offset);
        VertexLayout.Set(1, 2, VertexLayout.Float, false, sizeof(InterfaceVertex), offset + 8);
        VertexLayout.Set(3, 4, VertexLayout.Byte, true, sizeof(InterfaceVertex), offset + 16);
    }
}
