-- Says above the chat for how long the player has been waiting for a battle or a match.

local ScriptWindow = require("ScriptWindow")

local PrimaryPvpMatchingModule = class()

function PrimaryPvpMatchingModule:Construct(place)
    self.place = place
end

function PrimaryPvpMatchingModule:BaseCreateModule()
    self.screen = self.place:Get("LuaModule").windowRoot
    self.screen:RegisterPerSecondUpdate(function() self:Show() end)
end

function PrimaryPvpMatchingModule:BaseInitModule(open)
    if open then
        self:Show()
    end
end

function PrimaryPvpMatchingModule:Show()
    local since = WrapSys.JingZhouBattleSys_IsMatching() and WrapSys.JingZhouBattleSys_GetBeginMatchingTime()
        or ZhengBaSys.m_IsMatching and ZhengBaSys.since
    self.place:SetActive(not not since)
    if since then
        self.screen:SetLabel(self.place:Find("num"), ScriptWindow.Clock(WrapSys.TimerSys_GetCurrentDoubleTime() - since))
    end
end

return PrimaryPvpMatchingModule
