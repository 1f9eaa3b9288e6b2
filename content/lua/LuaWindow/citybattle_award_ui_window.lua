-- What a battle for a city has brought. When its time is up the hero leaves by himself.

citybattle_award_ui_window = require("ScriptWindow").Class()

local Text, Cells, Seconds = LevelPage.Text, 3, 60

function citybattle_award_ui_window:Opened()
    self.ends = self.ends or WrapSys.TimerSys_GetCurrentDateTime() + Seconds
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.citybattle_jiesuan_ui_window, false, 0, "")
    self:Repeat(1)
end

function citybattle_award_ui_window:Refresh()
    local window, result, left = self.window, WrapSys.GuildCityBattleSys_GetCityBattleResult(), self.ends - WrapSys.TimerSys_GetCurrentDateTime()
    self:Label("hint", Text(4037559, math.max(left, 0)))
    LevelPage.ShowRewards(window, window:GetTrans("own_rewards"), result and LevelPage.Rewards(result.selfRewardList or {}, "num") or {}, Cells)
    LevelPage.ShowRewards(window, window:GetTrans("guild_rewards"), result and LevelPage.Rewards(result.guildRewardList or {}, "num") or {}, Cells)
    window:SetActive("guild_part", result ~= nil and result.isWin)
    if left <= 0 then
        self:Leave()
    end
end

function citybattle_award_ui_window:Leave()
    self.ends = nil
    self:Close()
    if not WrapSys.MapMgr_IsInMainCity() then
        WrapSys.GuildCityBattleSys_ExitBattleScene()
    end
end

function citybattle_award_ui_window:Click(name)
    if name == "btn_leave" then
        self:Leave()
    end
end

return citybattle_award_ui_window
