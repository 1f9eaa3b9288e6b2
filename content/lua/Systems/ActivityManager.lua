-- What is going on in the world this week.

ActivityManager = {}

function ActivityManager.ReqAllActivityData()
    WrapSys.CNetSys_SendLuaNet(800700, 0, true, false)
end

-- Opens the page of an activity.
function ActivityManager.OpenByActivityId(id)
    WrapSys.ShowNotOpenYet()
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
