namespace Client;

internal sealed class MainTour : Tour
{
    /// <summary>The main screen asks for the buttons of features that are not built yet.</summary>
    [Pending]
    private static readonly string[] s_toCome = Array.ConvertAll<string, string>(
        [
            "StatisticRoot", "TaskHintRoot", "VIPBtn", "btn_Left", "btn_zhihui", "btngroup1",
            "dongkuRoot", "gongcheng", "guoguan", "hepin_label", "matching",
            "mount_root", "mystery", "xianshihuodong", "zhanzheng",
        ],
        node => $"No node \"{node}\"");

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.primary_ui_window) { ClosesItself = true, Expects = s_toCome },
        new(TarvoWindowEnum.play_ui_window) { ClosesItself = true, Expects = s_toCome },
    ];
}
