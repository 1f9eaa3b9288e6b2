/*
 * Builds three small figure views out of two halves that are linked by a render target. For each
 * model, Show makes a node far outside the window, with a copy of the model and a camera in it,
 * and then a TextureView in the room that displays what the camera draws. Dragging the view turns
 * the model directly. The far nodes hang beside the room, not in it, so an Owner on each view
 * destroys its far node when the view is destroyed.
 */
namespace Gallery.Pictures;

/// <summary>Figures in a window: each stands on a stage far away from everything, and a camera draws it into a picture that the window shows.</summary>
public sealed class Previews : Case
{
    private const int StageLayer = 22;
    private const int Size = 300;

    public override float Seconds => 1;

    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 960, 560, "Stages far away");
        AssetLibrary content = new(new FolderPack(Skin.Folder));
        string[] models = ["Player/Hero/female_jingjia", "mount/tiger_mount", "Pet/fox"];
        string[] moves = ["female_shuangdao", "", ""];
        // Half of scale times height is how far a model is moved down: 155 * 1.85 / 2 is about 143
        // for the first.
        float[] scales = [155, 125, 240], heights = [1.85f, 1.7f, 0.85f];
        for (var i = 0; i < models.Length; i++)
        {
            // As far as the stage of the window with the highest number.
            Node place = new("stage", stage.Room.Parent) { LocalPosition = new(12000 * (i + 1), -8000 * 460, 0) };
            var model = (content.Load("Prefab/" + models[i]) as Node)!.Copy(place);
            (model.LocalPosition, model.LocalScale, model.LocalAngles) = (new(0, -scales[i] * heights[i] / 2, 0), new(scales[i]), new(0, 155, 0));
            // An empty move leaves the model without a controller from here.
            if (moves[i].Length > 0)
            {
                model.GetOrAdd<Animator>().Controller = (content.Load("Prefab/AnimatorController/" + moves[i]) as Node)?.Get<Animator>()?.Controller;
            }
            // Comes after the copy, so the model's nodes get the layer that the camera's mask
            // selects.
            place.SetLayer(StageLayer, true);
            var eye = new Node("eye", place) { LocalPosition = new(0, 0, -1500) }.Add<Camera>();
            eye.FieldOfView = 13;
            eye.Near = 1;
            eye.Far = 20;
            eye.LayerMask = 1 << StageLayer;
            (eye.Clear, eye.BackColor, eye.Target) = (CameraClear.Color, Color.Clear, new(models[i], Size * 2, Size * 2));
            stage.Sprite("panel_inset", -305 + i * 305, -20, Size - 10, Size + 60);
            var view = stage.Node("view", -305 + i * 305, -20).Add<TextureView>();
            (view.Texture, view.Size, view.Depth) = (eye.Target, new(Size, Size), 3);
            var turns = view.Node;
            stage.Touchable(turns, Size, Size);
            // Half a degree for each unit of drag: 100 to the right takes 50 off the angle.
            Listener.Of(turns).Drag = (_, way) => model.LocalAngles -= new Vector3(0, way.X / 2, 0);
            turns.Add<Owner>().Owned = place;
        }
        stage.Label("Drag a figure to turn it.", 0, -235, 20);
    }

    /// <summary>Takes the stage along when the window goes.</summary>
    private sealed class Owner : Component
    {
        public Node? Owned;

        protected override void OnDestroyed() => Owned?.DestroyNow();
    }
}
