-- The two cards that pay each day. The charge window's menu knows them as an activity.

CardsSys = { Activity = 5001 }

local Day, Dawn = 86400, 5 * 3600

local function dayOf(time)
    local midnight = WrapSys.TimerSys_GetCurrentDateTime() - WrapSys.TimerSys_GetCurrentHMSTime()
    return (time - midnight - Dawn) // Day
end

local function pickTime(id)
    return id == WrapSys.VipSys_VipCardID and "VipSys_VipPickTime" or "VipSys_MonthPickTime"
end

function CardsSys.IsHeld(id)
    if id == WrapSys.VipSys_VipCardID then
        return WrapSys.VipSys_CheckProductEverBuy(id)
    end
    return WrapSys.VipSys_GetYueKaState() > 0
end

function CardsSys.CanTake(id)
    return CardsSys.IsHeld(id) and dayOf(WrapSys[pickTime(id)]) < dayOf(WrapSys.TimerSys_GetCurrentDateTime())
end

function CardsSys.IsRed()
    return CardsSys.CanTake(WrapSys.VipSys_VipCardID) or CardsSys.CanTake(WrapSys.VipSys_MonthCardID)
end

function CardsSys.Take(id, done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_DIAMOND_GET, "tarvo.CSPackageBody", { diamondGet = { id = id } }, nil, function(ok)
        if ok then
            WrapSys[pickTime(id)] = WrapSys.TimerSys_GetCurrentDateTime()
            WrapSys.RedPointSys_RefreshGrapNodeColor(1, "vipCard", "")
        end
        done()
    end)
end
