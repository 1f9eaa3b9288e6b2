using static Client.ServerLevelBreakthroughSys;

namespace Client;

/// <summary>What a breakthrough has changed: the level, the hero's gap to it, and his experience.</summary>
public sealed class HandleServerLevelBreakthrough : WindowRoot
{
    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open && GetConfigByLevel(ServerLevelBreakthroughSys.Instance.m_serverLevel) is { } now)
        {
            RefreshWindow(TableLoader.Instance.Find<ResZoneLevelEntry>(now.ID - 1) ?? now, "now_num");
            RefreshWindow(now, "Next_num");
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "bg_blk" or "btn_title")
        {
            CloseSelf();
        }
    }

    private void RefreshWindow(ResZoneLevelEntry stage, string column)
    {
        var gap = stage.nextLevel - CAccMgr.Instance.Level;
        SetLabel(GetTrans("information1", column), stage.nextLevel);
        SetLabel(GetTrans("information2", column), gap);
        SetLabel(GetTrans("information3", column), GetServerLevelDescription(-gap, stage) + "%");
    }
}
