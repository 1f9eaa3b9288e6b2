namespace Client;

/// <summary>What closing does to a window's object.</summary>
public enum WindowCloseBehaviour
{
    SetActiveFalseAndDestroyWhenNecessary,
    SetActiveFalse,
    FadeClose,
}

/// <summary>What a change of scene does to a window.</summary>
public enum WindowBehaviourOnSceneChange
{
    Destroy,
    CloseButDontDestroy,
    DontClose,
}

/// <summary>One window: run by a class or by a script, never both. Without a template it is built from the one named like the window.</summary>
public sealed record WindowInfo(
    TarvoWindowEnum Window, string? ClassName, string? LuaFile, string? Template, bool ClosesMainWindow,
    WindowCloseBehaviour CloseBehaviour, WindowBehaviourOnSceneChange SceneChangeBehaviour);

/// <summary>All windows that have an id of their own.</summary>
public static partial class WindowCatalog
{
    private static readonly Lazy<Dictionary<TarvoWindowEnum, WindowInfo>> s_windows = new(() => CreateWindows().ToDictionary(w => w.Window));

    public static IReadOnlyCollection<WindowInfo> Windows => s_windows.Value.Values;

    public static WindowInfo? Find(TarvoWindowEnum window) => s_windows.Value.GetValueOrDefault(window);
}
