-- A rest on a floor of the tower: go on, or leave.

climbetower_tips_ui_window = class()

function climbetower_tips_ui_window:Construct(window)
    self.window = window
end

function climbetower_tips_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if not open then
        WrapSys.EventSys_AddEventNow(EEventType.GamePause, false)
    end
end

function climbetower_tips_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "ContinueButton" or button.Name == "ExitButton" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.climbetower_tips_ui_window, false, 0, "")
    end
    if button.Name == "ExitButton" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.climbetowertimecounter_ui_window, false, 0, "")
        WrapSys.ClimbeTowerSys_LeftTower()
    end
end

return climbetower_tips_ui_window
