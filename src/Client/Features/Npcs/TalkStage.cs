namespace Client;

/// <summary>Puts whoever talks on the piece "card3dview" of a window.</summary>
internal static class TalkStage
{
    /// <summary>False when there is no such figure.</summary>
    public static bool Show(WindowRoot window, Node stage, ResMonster speaker)
    {
        var view = Card3DView.AddTo(stage);
        view.InitTalk(speaker.ID, window, window.GetTrans(stage, "cardTexture"), window.GetTrans(stage, "cardpersonRoot"));
        Pose(view, speaker);
        return view.ModelTrans != null;
    }

    public static void Pose(Card3DView view, ResMonster speaker) => view.ModelTrans?.SetLocal(
        new(0, speaker.talk1 / 1000f, 0), Geometry.Rotation(0, speaker.talk2 / 1000f, 0), new(speaker.talk0 != 0 ? speaker.talk0 * Constants.VALUE_RATIO : 1));
}
