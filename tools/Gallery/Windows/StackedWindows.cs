/*
 * Opens a window from a template in the stage's room and, from its answer button, a second one 10
 * deeper in depth. Open builds a window and hooks up its clicks; another button leads to Close,
 * which plays the tweens back and destroys the window at their end.
 */
namespace Gallery.Windows;

/// <summary>Two windows from templates, one over the other: they open with a tween, take clicks and close.</summary>
public sealed class StackedWindows : Case
{
    public override void Show(Stage stage)
    {
        Open(stage, "letter", 10);
        stage.Button("Open the letter", 0, -300, 240, sprite: "button_dark");
        stage.OnClick(_ => Open(stage, "letter", 10));
    }

    public override void Play(Hand hand)
    {
        hand.Wait(0.5f);
        hand.Click(0, -120);
    }

    private static void Open(Stage stage, string name, int depth)
    {
        // A window that is still there, even one fading out, is not opened twice; a template that
        // doesn't load opens nothing.
        if (stage.Room.Find(name) != null || Template.Load(Path.Combine(AppContext.BaseDirectory, "Windows", name + ".xml")) is not { } template)
        {
            return;
        }
        var window = template.Copy(stage.Room);
        // The name is what the check above finds later.
        window.Name = name;
        window.SetLayer(stage.Room.Layer, true);
        window.Get<Panel>()!.Depth = depth;
        window.Get<UIEventHandleProxy>()!.m_ClickHandleCallBack = button =>
        {
            stage.Say($"{name}: {button.Name}");
            if (button.Name == "btn_answer")
            {
                Open(stage, "answer", depth + 10);
            }
            else
            {
                Close(window);
            }
        };
    }

    private static void Close(Node window)
    {
        var fade = window.Get<TweenAlpha>()!;
        // Hung on before the fade starts, so that the window lives until it is over.
        fade.AddFinished(window.Destroy, true);
        fade.Play(false);
        window.Get<TweenScale>()!.Play(false);
    }
}
