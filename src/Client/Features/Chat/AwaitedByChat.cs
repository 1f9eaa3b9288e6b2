namespace Client;

/// <summary>Members of neighbours that are being built; each gives way to the real one.</summary>
[Pending]
internal static class AwaitedByChat
{
    extension(NewPlayerGuideSys system)
    {
        public bool IsExecutingGuide1 => system.isInNewPlayerGuide;
    }
}
