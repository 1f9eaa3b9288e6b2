namespace Client;

/// <summary>Whether closed windows may be destroyed at all; each window's own behaviour decides the rest.</summary>
public interface IWindowMemoryOptmizePolicy
{
    bool ShouldDestroyWindowOnClose();
}

public enum WindowPolicy
{
    AlwaysDontDestroy,
    DefaultWindowMemoryOptmize,
    AlwaysDestroyPossible,
}

public sealed class AlwaysDontDestroyWindowPolicy : IWindowMemoryOptmizePolicy
{
    public bool ShouldDestroyWindowOnClose() => true;
}

public sealed class DefaultWindowMemoryOptmizePolicy : IWindowMemoryOptmizePolicy
{
    public bool ShouldDestroyWindowOnClose() => true;
}

public sealed class AlwaysDestroyPossibleWindowPolicy : IWindowMemoryOptmizePolicy
{
    public bool ShouldDestroyWindowOnClose() => true;
}
