-- How a battle of Jing has ended. It takes the hero back by itself after a while.

jingzhou_result_ui_window = require("ScriptWindow").Class()
jingzhou_result_ui_window.event = EEventType.JingZhouBattle_BattleFinished

require("BattleRow")

local Text, Patience = LevelPage.Text, 20

function jingzhou_result_ui_window:Opened()
    local result = WrapSys.JingZhouBattleSys_GetBattleResult()
    WrapSys.AudioSys_StopMusic()
    WrapSys.AudioSys_PlayEffect(result and result.isWin and "Music/music_victory" or "Music/music_defeat")
    self.ends = WrapSys.TimerSys_GetCurrentDateTime() + Patience
    -- The hour in which it ended counts, not the one in which he reads this.
    self.isDouble = not BattleRow.IsAgainstRobots() and WrapSys.JingZhouBattleSys_IsInDoubleTime()
    self:Repeat(1)
end

function jingzhou_result_ui_window:Count(name, number)
    self.window:SetLabel(self.window:GetTrans(name):Find("number"), tostring(number))
end

function jingzhou_result_ui_window:Refresh()
    local window, result, battle = self.window, WrapSys.JingZhouBattleSys_GetBattleResult(), WrapSys.JingZhouBattleSys_GetBattleInfo()
    local isWon, own = result ~= nil and result.isWin, battle and battle.myInfo and battle.myInfo.info
    window:SetActive("victory", isWon)
    window:SetActive("defeat", not isWon)
    window:SetActive("double", self.isDouble)
    self:Count("honour", (result and result.hornor or 0) * (self.isDouble and 2 or 1))
    self:Count("place", own and own.rank or "–")
    self:Count("kills", own and own.kills or 0)
    self:Count("points", own and own.score or 0)
    local left = self.ends - WrapSys.TimerSys_GetCurrentDateTime()
    self:Label("left", Text(4037052, math.max(left, 0)))
    if left <= 0 then
        self:Leave()
    end
end

function jingzhou_result_ui_window:Leave()
    self:Close()
    if WrapSys.IsManyJingZhouBattle() == 1 or BattleRow.IsAgainstRobots() then
        WrapSys.JingZhouBattleSys_ExitBattle()
    end
end

function jingzhou_result_ui_window:Click(name)
    if name == "btn_leave" then
        self:Leave()
    elseif name == "btn_rank" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.jingzhou_rank_ui_window, true, 0, "")
    end
end

return jingzhou_result_ui_window
