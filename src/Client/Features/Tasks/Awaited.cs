namespace Client;

/// <summary>Members of neighbours that are being built; each gives way to the real one.</summary>
[Pending]
internal static class Awaited
{
    extension(WrapSys)
    {
        public static bool GuildSys_Kaohuo_IsInTime() => false;

        public static void DailySys_OnItemClick(int id) => BaseUI.ShowNotOpenYet();
    }

    extension(DailySys system)
    {
        public List<DailyStatus> m_pushDatas => [];

        public TarvoDictionary<int, DailyStatus>? GetAllData() => null;

        public bool IsInTime(ResCampaign? row) => false;

        public bool CheckIsFinished(int id) => false;
    }
}
