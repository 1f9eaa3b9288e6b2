-- A line at the top of a waiting area, until its contest begins. The hero may go where he likes; before the cave a button leads back.

waiting_ui_window = class()

function waiting_ui_window:Construct(window)
    self.window = window
end

function waiting_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if open then
        self.window:SetActive("btn_leave", WrapSys.IsInDongKu())
    end
end

function waiting_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_leave" then
        WrapSys.MapMgr_ExitCurMap()
    end
end

return waiting_ui_window
