-- The boss of the last terrace, and who is hunted there after his fall.

require("LevelPage")

ShenjiangSys = {}

local Apply, Ranks, Status, Call = 470100, 470101, 470102, 470103
local Came, Stage, Hunted = 470105, 470106, 470109
local Body, Text = "tarvo.SCPackageBody", LevelPage.Text
local Boss = { id = 1 }
ShenjiangSys.Fight, ShenjiangSys.Hunt = 1, 2

function ShenjiangSys.Reset()
    ShenjiangSys.stage, ShenjiangSys.ends, ShenjiangSys.hunted = 0, 0, nil
end

function ShenjiangSys.Init()
    ShenjiangSys.Reset()
    WrapSys.NoticeSys_RegisterCBByType(NoticeType.AcrossBoss, ShenjiangSys.Open, nil, nil)
    LuaNetWork.Listen(Came, Body, function()
        local news = Text(4036805)
        WrapSys.BaseUI_ShowTips(0, news)
        WrapSys.NoticeSys_ClearNoticeByType(NoticeType.AcrossBoss)
        WrapSys.NoticeSys_AddNoticeItemByType(NoticeType.AcrossBoss, Text(4036790), "", news)
    end)
    LuaNetWork.Listen(Stage, Body, function(body)
        ShenjiangSys.stage, ShenjiangSys.ends = body.acrossBossInfoPush.type, body.acrossBossInfoPush.time or 0
    end)
    LuaNetWork.Listen(Hunted, Body, function(body)
        ShenjiangSys.hunted = (body.acrossBossBuffPush.rids or {})[1]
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
    LuaNetWork.Send(Status, nil, nil, Body, function(ok, answer)
        if ok and answer then
            done(answer.acrossBossStatus.list[1])
        end
    end)
end

-- Calls done with the places, the best first.
function ShenjiangSys.AskRanks(done)
    LuaNetWork.Send(Ranks, "tarvo.CSPackageBody", { acrossBossRank = Boss }, Body, function(ok, answer)
        if ok then
            done(answer and answer.acrossBossRank and answer.acrossBossRank.list or {})
        end
    end)
end

-- Who goes there leaves his team first.
function ShenjiangSys.Go()
    WrapSys.PreGotoBossRoom(function()
        LuaNetWork.Send(Apply, "tarvo.CSPackageBody", { acrossBossApply = Boss })
    end)
end

function ShenjiangSys.Call(done)
    LuaNetWork.Send(Call, "tarvo.CSPackageBody", { acrossBossCall = Boss }, nil, done)
end
