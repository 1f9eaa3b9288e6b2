-- Over a floor of the tower: three, two, one, and then the time that is left.

climbetowertimecounter_ui_window = class()

local AskToLeave = 3

local shown

function climbetowertimecounter_ui_window:Construct(window)
    self.window = window
end

function climbetowertimecounter_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    shown, self.count = open and self or nil, nil
    if open then
        local row = WrapSys.ClimbeTowerSys_GetTowerInfoByLayer(WrapSys.ClimbeTowerSys_curSelectTowerID)
        self.window:SetLabel(self.window:GetTrans("floor"), row and row.name or "")
        self:Show("", row and row.timeLimit or 0)
    end
end

function climbetowertimecounter_ui_window.PlayTimeCount()
    if shown then
        shown.count = 4
        shown:UpdatePerSecond()
    end
end

function climbetowertimecounter_ui_window:Show(count, seconds)
    self.window:SetLabel(self.window:GetTrans("count"), count)
    if seconds then
        self.window:SetLabel(self.window:GetTrans("time"), string.format("%02d:%02d", seconds // 60, seconds % 60))
    end
end

function climbetowertimecounter_ui_window:UpdatePerSecond()
    if shown ~= self then
        return
    end
    self.count = self.count and self.count - 1
    if self.count == 0 then
        self.count = nil
        WrapSys.ClimbeTowerSys_HandleTimeStart()
    end
    self:Show(tostring(self.count or ""), ClimbeTowerSys.CheckTime())
end

function climbetowertimecounter_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_left" and not self.count then
        WrapSys.EventSys_AddEventNow(EEventType.GamePause, true)
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.climbetower_tips_ui_window, true, AskToLeave, "")
    end
end

return climbetowertimecounter_ui_window
