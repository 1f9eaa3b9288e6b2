namespace Client;

/// <summary>Shows a mount aslant on a window's piece "card3dview".</summary>
internal static class MountStage
{
    /// <summary>It leaves room for a horse that rears.</summary>
    private const float Scale = 0.75f;

    private const float Turn = 44;

    public static void Show(WindowRoot window, ResMount mount)
    {
        ResMount turned = new()
        {
            Model = mount.Model,
            UIScale = mount.UIScale,
            Offset = mount.Offset,
            Rotate = new() { x = mount.Rotate?.x ?? 0, y = Turn, z = mount.Rotate?.z ?? 0 }
        };
        window.GetTrans("card3dview")?.GetOrAdd<Card3DView>()
            .InitMount(turned, window, window.GetTrans("cardTexture"), window.GetTrans("cardpersonRoot"), Scale, true);
    }
}
