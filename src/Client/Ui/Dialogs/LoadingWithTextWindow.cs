namespace Client;

/// <summary>A text over the whole screen while downloaded content is checked.</summary>
public sealed class LoadingWithTextWindow : WindowRoot
{
    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetLabel(GetTrans("label"), TextData.GetText(2628010));
    }
}
