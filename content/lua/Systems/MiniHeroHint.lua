-- The red point of the mini heroes in the menu.

MiniHeroHint = {}

local function Refresh()
    WrapSys.RedPointSys_RefreshRPNode(1, "younghero", WrapSys.MiniHeroSys_CheckPrimaryIconShowRedPoint())
end

function MiniHeroHint.Init()
    for _, event in ipairs({
        EEventType.OpenedMainCity3DWindow, EEventType.BagChange, EEventType.ActiveStateChange, EEventType.MiniHeroNewAdd, EEventType.MiniHeroEquipChange,
        EEventType.MiniHeroTravelStateChange, EEventType.MiniHeroRewardUpdated, EEventType.MiniHeroNoReward, EEventType.MiniHeroRefreshRedPointInMainWindow,
    }) do
        LuaEvent.Remove(event, Refresh)
        LuaEvent.Add(event, Refresh)
    end
end
