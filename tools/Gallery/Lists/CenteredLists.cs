/*
 * Lays six cards in a row inside a clipped panel that scrolls sideways, and lets CenterOnChild
 * bring one to the middle after a drag or a click. Each card needs its own touch area, DragScroll
 * and CenterOnClick to take part.
 */
namespace Gallery.Lists;

public sealed class CenteredLists : Case
{
    public override float Seconds => 1.5f;

    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 860, 420, "The nearest one comes to the middle");
        var list = stage.Node("list", 0, -10);
        var panel = list.Add<Panel>();
        panel.Depth = 5;
        panel.Clips = true;
        panel.ClipSize = new(760, 260);
        panel.ClipSoftness = new(80, 0);
        list.Add<ScrollView>().Movement = ScrollMovement.Horizontal;
        var heroes = stage.Node("heroes", 0, 0, list);
        string[] names = ["Zhao Yun", "Guan Yu", "Zhang Fei", "Huang Zhong", "Ma Chao", "Wei Yan"];
        for (var i = 0; i < names.Length; i++)
        {
            var card = stage.Sprite("frame_gold", i * 210, 0, 190, 240, heroes);
            // The name is read back when centring has finished, to say which card is in the
            // middle.
            card.Node.Name = names[i];
            stage.Sprite("ico_general", 0, 20, 110, 110, card.Node, 2);
            stage.Label(names[i], 0, -80, 22, card.Node);
            stage.Touchable(card.Node, 190, 240);
            card.Node.Add<DragScroll>();
            card.Node.Add<CenterOnClick>();
        }
        var center = heroes.Add<CenterOnChild>();
        center.onFinished = () => stage.Say(center.centeredObject?.Name ?? "");
    }

    public override void Play(Hand hand)
    {
        hand.Wait(1);
        // The cards stand 210 apart, so this is where the second one is laid out.
        hand.Click(210, 0);
    }
}
