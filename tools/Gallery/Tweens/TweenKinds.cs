/*
 * Puts eight kinds of tween side by side and plays them together. Add makes the widget and the
 * tween, lets the caller set the target value, and collects the tween in _tweens. The two buttons
 * reach Play by their names, and Play sends all collected tweens one way.
 */
namespace Gallery.Tweens;

public sealed class TweenKinds : Case
{
    private readonly List<Tween> _tweens = [];

    public override float Seconds => 0.45f;

    public override void Show(Stage stage)
    {
        // The same case object is shown again when it is reopened, and the old tweens belong to
        // destroyed nodes.
        _tweens.Clear();
        stage.Sheet(0, 20, 900, 520, "Each kind of tween");
        Add<TweenPosition>(stage, 0, "position", tween => tween.To = tween.From + new Vector3(60, 30, 0));
        Add<TweenRotation>(stage, 1, "rotation", tween => tween.To = new(0, 0, 360));
        Add<TweenScale>(stage, 2, "scale", tween => tween.To = new(1.5f));
        Add<TweenAlpha>(stage, 3, "alpha", tween => tween.To = 0);
        Add<TweenColor>(stage, 4, "colour", tween => tween.To = new(0.3f, 0.5f, 1));
        Add<TweenWidth>(stage, 5, "width", tween => tween.To = 150);
        Add<TweenHeight>(stage, 6, "height", tween => tween.To = 100);
        // This kind changes nothing visible by itself, so a label shows its value.
        Add<TweenFloat>(stage, 7, "float", tween =>
        {
            var number = stage.Label("0", 0, 0, 26, tween.Node);
            (tween.To, tween.Changed) = (9999, value => number.Text = $"{value:0}");
        });
        stage.Button("forward", -100, -190, 160);
        stage.Button("backward", 100, -190, 160, sprite: "button_paper");
        stage.OnClick(Play);
        Play("forward");
    }

    /// <summary>
    /// Any name other than "forward" plays backward.
    /// </summary>
    private void Play(string way) => _tweens.ForEach(tween => tween.Play(way == "forward"));

    private void Add<T>(Stage stage, int place, string name, Action<T> prepare) where T : Tween, new()
    {
        float x = -300 + place % 4 * 200, y = 120 - place / 4 * 160;
        stage.Label(name, x, y - 62, 20);
        // Place 5 lands at x = -100, y = -40. From there on, a button piece takes the place of the
        // icon.
        var node = (place < 5 ? stage.Sprite("ico_shield", x, y, 72, 72, depth: 2) : stage.Sprite("button_gold", x, y, 90, 60, depth: 2)).Node;
        var tween = Tween.On<T>(node, 0.8f);
        // Runs once the tween has its node, since some callers read From or add a label to that
        // node.
        prepare(tween);
        _tweens.Add(tween);
    }
}
