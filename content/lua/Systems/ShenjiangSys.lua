-- The boss of the last terrace, and who is hunted there after his fall.

require("LevelPage")

ShenjiangSys = {}

local Body, Text = "tarvo.SCPackageBody", LevelPage.Text
local Boss = { id = 1 }
ShenjiangSys.Fight, ShenjiangSys.Hunt = 1, 2

function ShenjiangSys.Reset()
    ShenjiangSys.stage, ShenjiangSys.ends, ShenjiangSys.hunted = 0, 0, nil
end

function ShenjiangSys.Init()
    ShenjiangSys.Reset()
    WrapSys.NoticeSys_RegisterCBByType(NoticeType.AcrossBoss, ShenjiangSys.Open, nil, nil)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_START_PUSH, Body, function()
        local news = Text(4036805)
        WrapSys.BaseUI_ShowTips(0, news)
        WrapSys.NoticeSys_ClearNoticeByType(NoticeType.AcrossBoss)
        WrapSys.NoticeSys_AddNoticeItemByType(NoticeType.AcrossBoss, Text(4036790), "", news)
    end)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_BE_KILLED, Body, function()
        WrapSys.NoticeSys_ClearNoticeByType(NoticeType.AcrossBoss)
    end)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_INFO_PUSH, Body, function(body)
        ShenjiangSys.stage, ShenjiangSys.ends = body.acrossBossInfoPush.type, body.acrossBossInfoPush.time or 0
    end)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_BOSS_REFRESH_BUFF, Body, function(body)
        ShenjiangSys.hunted = (body.acrossBossBuffPush.rids or {})[1]
        -- Blows, names and the arrow over him go by what was reckoned before.
        WrapSys.EventSys_AddEvent(EEventType.PVP_RefreshAllActorPVPCamp)
        WrapSys.EventSys_AddEvent(EEventType.RefreshAllPlayerName)
    end)
end

function ShenjiangSys.Open()
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.shenjiang_ui_window, true, 0, "")
end

function ShenjiangSys.IsConquerorByRID(rid)
    return rid ~= nil and rid == ShenjiangSys.hunted
end

-- Calls done with how it stands.
function ShenjiangSys.AskStatus(done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_STATUS, nil, nil, Body, function(ok, answer)
        if ok and answer then
            done(answer.acrossBossStatus.list[1])
        end
    end)
end

-- Calls done with the places, the best first.
function ShenjiangSys.AskRanks(done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_RANK, "tarvo.CSPackageBody", { acrossBossRank = Boss }, Body, function(ok, answer)
        if ok then
            done(answer and answer.acrossBossRank and answer.acrossBossRank.list or {})
        end
    end)
end

-- Who goes there leaves his team first.
function ShenjiangSys.Go()
    WrapSys.PreGotoBossRoom(function()
        LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_APPLY, "tarvo.CSPackageBody", { acrossBossApply = Boss })
    end)
end

function ShenjiangSys.Call(done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_CALL, "tarvo.CSPackageBody", { acrossBossCall = Boss }, nil, done)
end
