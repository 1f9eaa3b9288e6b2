namespace Client;

/// <summary>Members of neighbours that are being built; each gives way to the real one.</summary>
[Pending]
internal static class AwaitedByChat
{
    extension(GuildSys system)
    {
        /// <summary>On the real clock; 0 for none.</summary>
        public long PeachPartyEndTime => 0;

        public int GetMyJob() => 0;

        public bool isCommander(int rid) => false;

        public GuildMember? GetMyGuildMemberByRid(int rid) => system.GetGuildMember(rid);

        public bool IsOpenPeachPartyFunction() => false;
    }

    extension(NewPlayerGuideSys system)
    {
        public bool IsExecutingGuide1 => system.isInNewPlayerGuide;
    }

    extension(RankSys)
    {
        public static void OpenRankWindow(RankEnum kind) => BaseUI.ShowNotOpenYet();
    }

    extension(GoogleMgr)
    {
        public static void ShowAchievementWindow() => BaseUI.ShowNotOpenYet();
    }
}
