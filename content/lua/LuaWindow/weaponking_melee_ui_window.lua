-- Over the melee: its turn and times, the hero's score, who fells whom, and how long he is out himself.

weaponking_melee_ui_window = require("ScriptWindow").Class()

local Text, KillSeconds = LevelPage.Text, 4

function weaponking_melee_ui_window:Opened()
    self.killUntil, self.isFighting = 0, nil
    self:Hear(EEventType.UI_WeaponKing_Refresh_MeleeInfo, self.refresh)
    self:Hear(EEventType.UI_WeaponKing_Refresh_MeleeStateChange, self.refresh)
    self:Hear(EEventType.WeaponKing_SwitchCamp, function()
        WrapSys.WeaponKingSys_ShowStateTip(self.window:GetTrans("tip"), Text(WrapSys.WeaponKingSys_MeleeResetTime > 1 and 4036740 or 4036741))
        self.refresh()
    end)
    self:Hear(EEventType.UI_WeaponKing_Refresh_MeleeKillOrGetKilled, function(news)
        self.killUntil = WrapSys.TimerSys_GetCurrentDoubleTime() + KillSeconds
        self:Label("kill", (news.ishero and "[ff8a7a]" or news.isHeroKiller and "[8fe08a]" or "") .. Text(4036739, news.killerName, news.name))
    end)
    self:Repeat(0.5)
end

function weaponking_melee_ui_window:Refresh()
    local window, now = self.window, WrapSys.TimerSys_GetCurrentDateTime()
    local begins, ends = WrapSys.WeaponKingSys_MeleeCurTurnWaitingEndTime, WrapSys.WeaponKingSys_MeleeCurTurnEndTime
    self:Label("turn", Text(4036730, WrapSys.WeaponKingSys_MeleeCurTurn))
    self:Label("time", now < begins and Text(4036731, self.Clock(begins - now)) or Text(4036732, self.Clock(ends - now)))
    local mixed = WrapSys.WeaponKingSys_MeleeSwitchCampTime
    local showsMix = now >= begins and mixed > now and mixed < ends and WrapSys.WeaponKingSys_NeedShowSwitchCampLeftTimeTips
    self:Label("camps", showsMix and Text(4036733, self.Clock(mixed - now)) or now >= begins and Text(4036742) or "")
    if WrapSys.TimerSys_GetCurrentDoubleTime() > self.killUntil then
        self:Label("kill", "")
    end
    window:GetTrans("felled"):SetActive(WrapSys.WeaponKingSys_MeleeIsHeroDead)
    self:Label("back", Text(4036734, self.Clock(WrapSys.WeaponKingSys_MeleeHeroReviveTime - now)))
    local own = WrapSys.WeaponKingSys_MeleeRankInfo
    self:Label("score", own and own.score or 0)
    self:Label("place", own and own.rank > 0 and own.rank or "–")
end

function weaponking_melee_ui_window:Click(name)
    if name == "btn_ranks" then
        WrapSys.WeaponKingSys_RequestMeleeRankInfoFromServer()
    end
end

return weaponking_melee_ui_window
