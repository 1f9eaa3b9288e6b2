-- What is going on in the world this week.

ActivityManager = {}

-- The money tree and the patron's cards.
local Functions, NotRunningText = { [6000] = 440000, [5001] = 23 }, 2609017

function ActivityManager.ReqAllActivityData()
    WrapSys.CNetSys_SendLuaNet(CS_CMD.CS_LOGIC_CMD_GMACTIVITY_INFO, 0, true, false)
end

-- Opens the page of an activity.
function ActivityManager.OpenByActivityId(id)
    if Functions[id] then
        WrapSys.OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(Functions[id], 0)
    else
        WrapSys.BaseUI_ShowTips(NotRunningText, nil)
    end
end

-- No activity is running unless one says so.
function ActivityManager.CheckShowGate()
    return false
end

function ActivityManager.CheckRedPoint(id)
    return id == CardsSys.Activity and CardsSys.IsRed()
end

-- Its name, its badge, and whether it is bought.
function ActivityManager.GetActivityHeadInfo(id)
    return "", "0", id == CardsSys.Activity and CardsSys.IsHeld(WrapSys.VipSys_VipCardID) and CardsSys.IsHeld(WrapSys.VipSys_MonthCardID)
end
