/*
 * Waits in OnFrame for m_loadSceneGb and then runs Init, which puts the camera node to sleep, adds
 * a SceneNodeDataList to MainScene, passes it the scene's stored file and calls NoticeChange.
 */
using tools.MapData;

namespace Client;

/// <summary>For authors: switched on, it prepares the open scene for trying its distances, once.</summary>
public sealed class SceneModRoot : Component
{
    public SceneData? reqMap;
    public Node? artPlayerPerfab;
    public bool m_loadSceneGb;

    private bool m_lastScenGb;

    public static T GetOrAddComponent<T>(Node node) where T : Component, new() => node.GetOrAdd<T>();

    public void Init()
    {
        Scenes.Find("MainCameraGB")?.SetActive(false);
        var groups = (Scenes.Find("MainScene") ?? new Node("MainScene")).Add<SceneNodeDataList>();
        groups.InitByData(SceneNodeDataList.Read(Scenes.Active.Name));
        groups.NoticeChange();
    }

    protected override void OnFrame()
    {
        if (m_loadSceneGb && !m_lastScenGb)
        {
            // Set before reqMap is looked at, so switching on without a map uses up the one
            // attempt.
            m_lastScenGb = true;
            if (reqMap != null)
            {
                Init();
            }
        }
    }
}
