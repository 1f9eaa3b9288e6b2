using System.Numerics;

namespace Engine.Drawing;

/// <summary>Draws what one camera sees.</summary>
internal sealed class CameraPainter
{
    private Camera _camera = null!;
    private DrawTarget _target = null!;
    private Double3 _eye;
    private Matrix4x4 _toClip;

    public void Draw(Camera camera, DrawTarget target)
    {
        _camera = camera;
        _target = target;
        _eye = camera.Node.Origin;
        _toClip = camera.View * camera.Projection;
        if (target.IsTopFirst)
        {
            _toClip *= Matrix4x4.CreateScale(1, -1, 1);
        }
        target.Use(camera.Viewport);
        Clear();
        DrawPanels();
    }

    private void Clear()
    {
        if (_camera.Clear != CameraClear.Nothing)
        {
            Color back = _camera.BackColor;
            Vector4? color = _camera.Clear == CameraClear.Depth ? null : new Vector4(back.R * back.A, back.G * back.A, back.B * back.A, back.A);
            _target.Clear(color, true);
        }
    }

    private void DrawPanels()
    {
        DrawState.UseDepth(test: !_camera.Orthographic, write: false);
        Vector2 size = new(_target.Width * _camera.Viewport.Z, _target.Height * _camera.Viewport.W);
        for (int i = 0; i < Panel.Running.Count; i++)
        {
            Panel panel = Panel.Running[i];
            if ((_camera.LayerMask & 1 << panel.Node.Layer) == 0 || panel.Geometry.VertexCount == 0 || panel.ShownAlpha <= 0)
            {
                continue;
            }
            PanelBuffer buffer = PanelBuffer.Find(panel.Geometry);
            Matrix4x4 toClip = panel.Node.MatrixFrom(_eye) * _toClip;
            if (PanelPainter.IsSeen(buffer, toClip))
            {
                PanelPainter.Draw(panel, buffer, toClip, size, _camera.Orthographic && toClip.M12 == 0 && toClip.M21 == 0);
            }
        }
    }
}
