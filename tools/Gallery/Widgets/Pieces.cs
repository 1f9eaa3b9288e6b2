/*
 * Copies a window from a template file into the room, reports clicks on it by name, and adds seven
 * rows to its list for scrolling.
 */
namespace Gallery.Widgets;

/// <summary>What windows are put together from: the templates in content/windows/pieces.</summary>
public sealed class Pieces : Case
{
    public override void Show(Stage stage)
    {
        // If no template can be loaded, the case stays empty.
        if (Template.Load(Path.Combine(AppContext.BaseDirectory, "Widgets", "pieces.xml")) is not { } template)
        {
            return;
        }
        var window = template.Copy(stage.Room);
        // The widget camera draws only the room's layer, so the whole copy has to be on it.
        window.SetLayer(stage.Room.Layer, true);
        window.Get<UIEventHandleProxy>()!.m_ClickHandleCallBack = node => stage.Say($"click on {node.Name}");
        var list = window.FindDeep("list")!;
        string[] names = ["Liu Bei 刘备", "Guan Yu 关羽", "Zhang Fei 张飞", "Zhuge Liang 诸葛亮", "Zhao Yun 赵云", "Ma Chao 马超", "Huang Zhong 黄忠"];
        for (var i = 0; i < names.Length; i++)
        {
            var row = stage.Button(names[i], 0, 105 - i * 54, 390, 50, "row", list);
            row.Add<DragScroll>();
        }
    }
}
