namespace Client;

/// <summary>Centres an item when its owner asks for it, and never by itself.</summary>
public sealed class TarvoCenterOnChild : CenterOnChild
{
    protected override void OnEnabled() => FindScrollView();

    protected override void OnDisabled()
    {
    }
}
