/*
 * Runs step by step as an iterator: it checks the scene, closes the open windows, loads, and then
 * builds the figure and its camera from components. ArtFollowCamera finds its target by the tag
 * and its drags by dragColliderOBJ, so both are set here while the nodes are made. If the hero's
 * model can't be had, the scene stays open without the figure and this camera.
 */
namespace Client;

/// <summary>Opens a scene without signing in, with a figure to walk through it.</summary>
public static class ArtWalk
{
    /// <summary>From the login screen. Ends the program when there is no such scene.</summary>
    public static IEnumerable<object?> Begin(string scene)
    {
        if (Scenes.Source?.Has(scene) != true)
        {
            Log.Error($"No scene is called \"{scene}\".");
            App.Quit();
            yield break;
        }
        // ToArray takes a copy, since closing a window may change the list that is being walked.
        foreach (var window in TarvoWindowMgr.Instance!.GetOpenedWindowLs().ToArray())
        {
            TarvoWindowMgr.Instance.SetWindowStatus(window.m_currentWindowEnum, false, WindowRoot.SYS_AUTO_CLOSE_STATE);
        }
        yield return Scenes.Load(scene);
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_Hero, "male_xiake") is not Node walker)
        {
            yield break;
        }
        (walker.Name, walker.Tag, walker.Position) = (ArtPlayerController.NodeName, "Player", Scenes.Find("Player_pos")?.Position ?? default);
        walker.Layer = LayerConstants.Player;
        walker.Find("MeshRenderer")?.Layer = LayerConstants.SafeArea;
        walker.Find("plane")?.SetActive(false);
        walker.Add<ArtPlayerController>();

        Node eye = new("ArtCamera") { Tag = "MainCamera" };
        eye.Add<Camera>().LayerMask = ~(1 << LayerConstants.UI | 1 << LayerConstants.Hidden);
        var events = eye.Add<EventCamera>();
        (events.Kind, events.LayerMask) = (EventCameraKind.World, 1 << LayerConstants.IgnoreRaycast);
        // A pane before the camera feels the drags.
        Node pane = new("drag", eye) { Layer = LayerConstants.IgnoreRaycast, LocalPosition = Vector3.UnitZ };
        // The pane is 1 ahead of the camera and reaches 5 to each side, which covers over 78
        // degrees from the middle.
        pane.Add<BoxCollider>().Size = new(10, 10, 0.01f);
        eye.Add<ArtFollowCamera>().dragColliderOBJ = pane;
        var lens = eye.Add<PostprocessChainBehavior>();
        lens.Chain = MapBase.MainChain;
        lens.ShareSun(!Graphics.IsSoftware);
        lens.TogglePostprocess<BloomPostprocess>(!Graphics.IsSoftware);
        Scenes.Find(ShadowQualityController.NodeName)?.SetActive(!Graphics.FigureShadows);
    }
}
