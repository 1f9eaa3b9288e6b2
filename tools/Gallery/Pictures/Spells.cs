/*
 * Lays out eight effects in two rows on a plain ground and keeps restarting each of them. Show
 * places the eye first, because the captions are widgets whose positions are worked out from where
 * the eye sees the ground. Each effect that loads becomes the template of an Again component,
 * which puts a fresh copy under its own node after every pause.
 */
namespace Gallery.Pictures;

/// <summary>Effects of the game's content, again and again.</summary>
public sealed class Spells : Case
{
    private static readonly string[] s_effects =
        ["fx_fire_ring", "fx_frozen", "fx_burn", "fx_thunder", "fx_heal", "fx_shield", "fx_whirl", "fx_quake"];

    /// <summary>
    /// Shorter than Again.Pause, so a picture shows the first copies while they run.
    /// </summary>
    public override float Seconds => 0.4f;

    public override void Show(Stage stage)
    {
        Node ground = new("ground", stage.World) { LocalPosition = new(-100, 0, -50), LocalAngles = new(90, 0, 0), LocalScale = new(200, 200, 1) };
        var plain = ground.Add<MeshRenderer>();
        (plain.Mesh, plain.SharedMaterials) = (Mesh.NewQuad(), [new(Shaders.Solid) { Color = new(0.23f, 0.25f, 0.28f) }]);
        var eye = stage.Eye;
        eye.BackColor = new(0.1f, 0.11f, 0.14f);
        eye.Node.Position = new(0, 8, -9);
        eye.Node.LookAt(new(0, 0.2f, 0.6f));
        AssetLibrary content = new(new FolderPack(Skin.Folder));
        for (var i = 0; i < s_effects.Length; i++)
        {
            // Four columns and, by whole division, two rows: i = 5 gives x = -6.6 + 4.4 = -2.2 and
            // z = 2.6 - 5 = -2.4.
            Vector3 place = new(-6.6f + i % 4 * 4.4f, 0, 2.6f - i / 4 * 5);
            // A point 2.2 nearer to the eye than the effect, turned from pixels into widget units.
            var foot = eye.WorldToScreen(place - new Vector3(0, 0, 2.2f)) / UiRoot.PixelScale;
            var size = App.ScreenSize / UiRoot.PixelScale;
            // Widgets count from the middle, hence the half size; the room itself may stand aside
            // to make way for the list.
            stage.Label(s_effects[i], foot.X - size.X / 2 - stage.Room.LocalPosition.X, foot.Y - size.Y / 2, 18).Color = Color.White;
            if (content.Load("Prefab/SkillItem/" + s_effects[i]) is Node effect)
            {
                var again = new Node("place", stage.World) { LocalPosition = place }.Add<Again>();
                again.Template = effect;
            }
        }
    }

    private sealed class Again : Component
    {
        private const float Pause = 2.5f;

        public Node? Template;

        private Node? _shown;
        private float _left;

        protected override void OnFrame()
        {
            // Starts at zero, so the first frame with a template makes a copy at once.
            _left -= Clock.Delta;
            if (_left <= 0 && Template is { } template)
            {
                _left = Pause;
                _shown?.DestroyNow();
                _shown = template.Copy(Node);
            }
        }
    }
}
