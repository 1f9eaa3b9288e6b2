-- Over the duels: their turn and times, and whether the hero fights or watches.

weaponking_duel_ui_window = require("ScriptWindow").Class()

local Text = LevelPage.Text

function weaponking_duel_ui_window:Opened()
    local function Tell(text)
        WrapSys.WeaponKingSys_ShowStateTip(self.window:GetTrans("tip"), text)
        self.refresh()
    end
    self:Hear(EEventType.WeaponKing_BeginDuelWaiting, self.refresh)
    self:Hear(EEventType.WeaponKing_DuelOutofArena, self.refresh)
    self:Hear(EEventType.WeaponKing_BeginDuel, function() Tell(WrapSys.WeaponKingSys_GetDuelStateLabel()) end)
    self:Hear(EEventType.WeaponKing_DuelStateFinish, function(hasWon)
        self.outcome = Text(hasWon and 4036754 or 4036755)
        Tell(self.outcome)
    end)
    self:Repeat(0.5)
end

function weaponking_duel_ui_window:Refresh()
    local now, fights = WrapSys.TimerSys_GetCurrentDateTime(), WrapSys.WeaponkingSys_IsPlayerDuel
    self:Label("turn", WrapSys.WeaponKingSys_GetDuelStateLabel())
    if WrapSys.WeaponKingSys_IsDuelFinish then
        self:Label("time", Text(4036753, self.Clock(WrapSys.WeaponKingSys_DuelFinishTime - now)))
        self:Label("part", self.outcome or "")
        return
    end
    local begins, ends = WrapSys.WeaponKingSys_DuelCurTurnWaittingTime, WrapSys.WeaponKingSys_DuelCurTurnBattleTime
    self:Label("time", now < begins and Text(4036731, self.Clock(begins - now)) or Text(4036732, self.Clock(ends - now)))
    local isFighting = fights and (now < begins or not WrapSys.WeaponKingSys_IsGoOutOfArena)
    self:Label("part", isFighting and Text(4036751) or fights and self.outcome or Text(4036750))
    self.window:SetActive("closebtn", not isFighting)
end

function weaponking_duel_ui_window:Click(name)
    if name == "closebtn" then
        WrapSys.HandleErrorWindow_Ask(Text(4036723), WrapSys.WeaponKingSys_ExitWeaponKingMap)
    elseif name == "btn_bracket" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.encounter_list_ui_window, true, 0, "")
    end
end

return weaponking_duel_ui_window
