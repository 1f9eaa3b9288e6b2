/*
 * Shows three clipping panels whose edges grow softer from left to right, each with a second
 * clipping panel inside.
 */
namespace Gallery.Widgets;

/// <summary>Panels that show only a part of what is in them, one inside the other.</summary>
public sealed class Clips : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 960, 620, "Clip regions");
        for (var i = 0; i < 3; i++)
        {
            var node = stage.Node("clip", -300 + i * 300, 40);
            var panel = node.Add<Panel>();
            panel.Depth = 10;
            panel.Clips = true;
            panel.ClipSize = new(240, 300);
            // Softness 0, 15 and 30.
            panel.ClipSoftness = new(i * 15, i * 15);
            // Larger than the region of 240 by 300, so it is cut on all sides.
            stage.Sprite("panel_dark", 0, 0, 400, 400, node);
            var text = stage.Label("A clip region hides what lies outside of it, and may fade it at the edges. 裁剪区域的边缘可以变淡。", 0, 70, 22, node, 220);
            text.Color = Color.White;
            var inside = stage.Node("inside", 60, -60, node);
            var inner = inside.Add<Panel>();
            (inner.Depth, inner.Clips, inner.ClipSize) = (11, true, new(160, 80));
            // 200 wide in a region of 160, so the inner panel cuts both ends. That region reaches
            // to 140, and the outer one cuts again at 120.
            stage.Sprite("frame_gold", 0, 0, 200, 60, inside);
        }
        stage.Label("Sharp and soft edges; the golden frame stands in a region of its own, and both cut it.", 0, -200, 20);
    }
}
