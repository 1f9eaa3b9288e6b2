namespace Client;

/// <summary>Shows the lines of <see cref="NetworkInspectionSys"/>, to be read out to whoever helps.</summary>
public sealed class NetworkInspection : WindowRoot
{
    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        InitDetail();
    }

    public void InitDetail() => SetLabel(GetTrans("footCotent"), NetworkInspectionSys.GetContent());

    protected override void CreateWindow()
    {
        base.CreateWindow();
        Log.Info("NetworkInspection Create Window");
    }
}
