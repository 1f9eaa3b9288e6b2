-- The red point of the mini heroes in the menu.

MiniHeroHint = {}

local function Refresh()
    WrapSys.RedPointSys_RefreshRPNode(1, "younghero", WrapSys.MiniHeroSys_CheckPrimaryIconShowRedPoint())
end

local function Wait()
    WrapSys.TimerSys_AddTimerEventFireAfter(Refresh, 3)
end

function MiniHeroHint.Init()
    for _, event in ipairs({
        EEventType.OpenedMainCity3DWindow, EEventType.BagChange, EEventType.ActiveStateChange, EEventType.MiniHeroNewAdd, EEventType.MiniHeroEquipChange,
        EEventType.MiniHeroTravelStateChange, EEventType.MiniHeroRewardUpdated, EEventType.MiniHeroNoReward, EEventType.MiniHeroRefreshRedPointInMainWindow,
    }) do
        LuaEvent.Remove(event, Refresh)
        LuaEvent.Add(event, Refresh)
    end
    -- This is said when the client asks for all of them; the answer needs a moment.
    LuaEvent.Remove(EEventType.MiniHeroDivorce, Wait)
    LuaEvent.Add(EEventType.MiniHeroDivorce, Wait)
end
