/*
 * Switches the tagged root itself if animNode is its name, otherwise the nodes in a
 * comma-separated list. Content loaded late is fetched before it is switched on, and unloaded
 * after it is switched off.
 */
namespace Client;

/// <summary>Switches nodes of the scene on or off.</summary>
public sealed class SceneActiveTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (Tagged is not { } root)
        {
            return;
        }
        var isOn = Row.param1 == 1;
        if (root.Name == Row.animNode)
        {
            root.SetActive(isOn);
            return;
        }
        // Empty entries are dropped, so "a,,b" gives a and b.
        foreach (var name in Row.animNode.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (IsLoadedLate(name) && isOn)
            {
                LoadContent(root, name)?.SetActive(true);
            }
            root.FindDeep(name)?.SetActive(isOn);
            if (IsLoadedLate(name) && !isOn)
            {
                SceneAnimationManager.Instance.UnLoadAnimationPrefab(GameStateMgr.Instance.m_sceneName, name);
            }
        }
    }
}
