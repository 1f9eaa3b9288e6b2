-- A stretch of the weekly chain is done and paid. It is opened with its row.

require("TaskOffer")

weeklyreward_ui_window = class(TaskOffer)

local TitleText, PaidText, OkText = 4021526, 4021529, 301634

function weeklyreward_ui_window:Fill()
    local row = self.parameter
    self:Show(WrapSys.TextData_GetText(TitleText), WrapSys.TextData_GetText(PaidText, { tostring(row.ID) }), row.special, OkText)
end

function weeklyreward_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_ok" then
        self:Close()
    end
end

return weeklyreward_ui_window
