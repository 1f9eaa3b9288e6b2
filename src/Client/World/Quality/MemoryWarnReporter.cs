/*
 * Passes each low-memory warning to the registered handlers and then frees unused resources. Setup
 * makes a single component that outlives scenes and listens to MemoryWatch.Low; the handlers are
 * in a static set, so they can register before it exists. Handlers run at every warning, but the
 * freeing is held back by MIN_CLEAN_INTERVAL.
 */
namespace Client;

/// <summary>Tells whoever can let go of something that memory runs low.</summary>
public sealed class MemoryWarnReporter : Component
{
    public const string GAMEOBJ_NAME = "MemoryWarnReporter";
    public const float MIN_CLEAN_INTERVAL = 10;

    private static readonly HashSet<OnMemoryWarningHandler> m_set = [];
    private static MemoryWarnReporter? m_ins;

    private double m_previousCleanTime;

    public static void Setup()
    {
        if (m_ins == null)
        {
            Node node = new(GAMEOBJ_NAME);
            node.KeepAcrossScenes();
            m_ins = node.Add<MemoryWarnReporter>();
        }
    }

    /// <summary>
    /// The set ignores an equal delegate, so registering the same method of the same object twice
    /// still gives one call.
    /// </summary>
    public static void Register(OnMemoryWarningHandler handler) => m_set.Add(handler);

    public static void UnRegister(OnMemoryWarningHandler handler) => m_set.Remove(handler);

    public static void SimulateMemoryWarning()
    {
        Log.Info("Simulate Memory Warning");
        m_ins?.OnReceiveMemoryWarning();
    }

    public static void SimulateMemoryWarning_Andr() { }

    public void _OnMemoryWarningIOS(string level) => OnReceiveMemoryWarning();

    public void _OnMemoryWarningAndroid() => OnReceiveMemoryWarning();

    protected override void OnWake() => MemoryWatch.Low += OnReceiveMemoryWarning;

    protected override void OnDestroyed() => MemoryWatch.Low -= OnReceiveMemoryWarning;

    private void OnReceiveMemoryWarning()
    {
        Log.Info("OnReceiveMemoryWarning");
        // Walks a copy, so a handler may register or unregister during its call.
        foreach (var handler in m_set.ToArray())
        {
            handler();
        }
        // Comes after the handlers, so that what they let go of can be unloaded too.
        UnloadResourcesAndGC();
    }

    private void UnloadResourcesAndGC()
    {
        // After a cleaning at 100 seconds, a warning at 108 frees nothing here and one at 111
        // does.
        if (Clock.RealTime - m_previousCleanTime > MIN_CLEAN_INTERVAL)
        {
            m_previousCleanTime = Clock.RealTime;
            RenderTexture.FreeSpare();
            AssetLibrary.UnloadUnused();
        }
    }
}
