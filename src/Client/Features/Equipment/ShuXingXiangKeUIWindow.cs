namespace Client;

/// <summary>The chart of the five elements: which gets the better of which.</summary>
public sealed class ShuXingXiangKeUIWindow : WindowRoot
{
    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: true);
        base.InitWindow(open, state);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "closebtn")
        {
            CloseSelf();
        }
    }
}
