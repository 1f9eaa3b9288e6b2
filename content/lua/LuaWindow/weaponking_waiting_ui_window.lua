-- Over the yard while entrants gather: how many have come, and when it begins.

weaponking_waiting_ui_window = require("ScriptWindow").Class()

local Text = LevelPage.Text

weaponking_waiting_ui_window.event = EEventType.UI_WeaponKing_Refresh_SignUpNum

function weaponking_waiting_ui_window:Opened()
    self:Repeat(0.5)
end

function weaponking_waiting_ui_window:Refresh()
    self:Label("begins", Text(4036721, self.Clock(WrapSys.WeaponKingSys_MeleeWaitingEndTime - WrapSys.TimerSys_GetCurrentDateTime())))
    self:Label("count", Text(4036720, WrapSys.WeaponKingSys_MeleeWaitingRoleNum))
end

function weaponking_waiting_ui_window:Click(name)
    if name == "closebtn" then
        WrapSys.HandleErrorWindow_Ask(Text(4036723), WrapSys.WeaponKingSys_ExitWeaponKingMap)
    end
end

return weaponking_waiting_ui_window
