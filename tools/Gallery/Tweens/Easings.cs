/*
 * Gives each Easing value a row in which the same picture travels the same way in the same time,
 * so that only the spread of the movement differs.
 */
namespace Gallery.Tweens;

public sealed class Easings : Case
{
    public override float Seconds => 0.9f;

    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 900, 560, "How a tween spreads its way");
        var easings = Enum.GetValues<Easing>();
        for (var i = 0; i < easings.Length; i++)
        {
            float y = 165 - i * 52;
            stage.Label($"{easings[i]}", -390, y, 22).Pivot = Pivot.Left;
            // Centred on 40 and 520 wide, it reaches from -220 to 300, just the way the picture
            // goes.
            stage.Sprite("slider_back", 40, y, 520, 8);
            var run = Tween.On<TweenPosition>(stage.Sprite("ico_horse", -220, y, 44, 44, depth: 3).Node, 1.5f);
            (run.To, run.Easing, run.Style) = (run.From + new Vector3(520, 0, 0), easings[i], TweenStyle.PingPong);
            run.Play();
        }
        stage.Label("Each goes there and back in 3 seconds.", 0, -230, 18);
    }
}
