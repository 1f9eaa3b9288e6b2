/*
 * Shows drag, press and click on two nodes: a stick whose knob follows the pointer, and a skill
 * whose cover fills while it is held. Listener.Of gives the place to attach handlers for a node,
 * and the handlers share the knob, the cover and the tween as captured variables. Play then acts
 * out both gestures for the picture.
 */
namespace Gallery.Pointer;

public sealed class Listeners : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 860, 480, "Listeners hear what the pointer does to one node");
        var stick = stage.Sprite("stick", -200, -20).Node;
        stage.Touchable(stick, 180, 180);
        var knob = stage.Sprite("stick_knob", 0, 0, parent: stick, depth: 3).Node;
        var hears = Listener.Of(stick);
        hears.Drag = (_, _) =>
        {
            var place = EventCamera.CurrentTouch!.PlaceOn(stick);
            // Keeps the knob within 60 of the middle: (90, 120) is 150 long and becomes (36, 48).
            knob.LocalPosition = place.Length() > 60 ? Vector3.Normalize(place) * 60 : place;
            stage.Say($"drag to {knob.LocalPosition.X:0}, {knob.LocalPosition.Y:0}");
        };
        // The spring back to the middle runs only after release; a new press stops it, so it does
        // not pull against the drag.
        hears.Press = (_, down) => SpringPosition.Begin(knob, Vector3.Zero, 20).Enabled = !down;
        hears.Click = _ => stage.Say("click: the pointer barely moved");

        var skill = stage.Sprite("skill", 150, -20).Node;
        stage.Sprite("ico_whirl", 0, 0, 60, 60, skill, 2);
        var cover = stage.Sprite("skill_cover", 0, 0, parent: skill, depth: 3);
        (cover.Kind, cover.FillAmount) = (SpriteKind.Filled, 0);
        stage.Touchable(skill, 90, 90);
        var charge = Tween.On<TweenFloat>(skill, 2);
        charge.Changed = value => cover.FillAmount = value;
        Listener.Of(skill).Press = (_, down) =>
        {
            stage.Say(down ? "held: the release will come wherever you let go" : "let go");
            charge.Play(down);
        };
        stage.Label("drag", -200, -140, 20);
        stage.Label("hold", 150, -140, 20);
    }

    /// <summary>
    /// The move is (40, 30), 50 long and inside the knob's limit. The second press is left held so
    /// that the picture shows the cover partly filled; the program releases it after the shot.
    /// </summary>
    public override void Play(Hand hand)
    {
        hand.Press(-200, -20);
        hand.Move(-160, 10);
        hand.Release();
        hand.Press(150, -20);
        hand.Wait(0.8f);
    }
}
