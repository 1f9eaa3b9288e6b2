/*
 * Shows six looks of a button, a small one without its label and one switched off, and says the
 * name of whichever is clicked.
 */
namespace Gallery.Controls;

public sealed class Buttons : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 700, 420, "Buttons tell the nearest window");
        string[] looks = ["button_red", "button_jade", "button_gold", "button_paper", "button_grey", "button_dark"];
        for (var i = 0; i < looks.Length; i++)
        {
            // The name is the look without "button_". Three stand in a row: i = 4 lands at x = 0,
            // y = -40.
            stage.Button(looks[i][7..], -200 + i % 3 * 200, 50 - i / 3 * 90, sprite: looks[i]);
        }
        stage.Button("close", 330, 190, 48, 48, "close").Find("label")!.SetActive(false);
        var off = stage.Button("switched off", 0, -140, 240, sprite: "button_grey");
        off.Get<BoxCollider>()!.Enabled = false;
        stage.OnClick(name => stage.Say($"click on {name}"));
    }

    public override void Play(Hand hand)
    {
        hand.Click(0, 50);
        // Not released, so the picture shows "red" held down.
        hand.Press(-200, 50);
    }
}
