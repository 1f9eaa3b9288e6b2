namespace Client;

/// <summary>A line in a strip over the scene: dark, or on paper with or without the speaker's head. Its state is the line's id.</summary>
public sealed class HandlePlotBubbleWindow : WindowRoot
{
    private const int Dark = 1, Headless = 2;

    protected override int SpecialDepth => 2;

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (!open || TableLoader.Instance.Find<ResPlotBubble>(state) is not { } row)
        {
            return;
        }
        SetActive("black_Tip", row.type == Dark);
        SetActive("yellow_Tip", row.type != Dark);
        SetLabel(GetTrans(row.type == Dark ? "blackText" : "yellowText"), row.context);
        SetActive("headRoot", row.type is not (Dark or Headless));
        if (row.type is not (Dark or Headless))
        {
            SetSprite(GetTrans("headIcon"), row.icon);
        }
    }
}
