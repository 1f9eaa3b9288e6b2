namespace Client;

public static partial class WrapSys
{
    [Pending]
    public static DailyStatus DailySys_GetDataByID(int id) => new();
}
