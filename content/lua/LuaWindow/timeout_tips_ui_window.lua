-- A task has run out of time, and can be begun again. Its state is the task.

require("TaskOffer")

timeout_tips_ui_window = class(TaskOffer)

local LateText, AgainText = 4021534, 4021535

function timeout_tips_ui_window:Fill(id)
    self.task = WrapSys.GetLocalTaskById(id)
    local goods = {}
    for i, line in pairs(self.task.reward) do
        -- What is paid by the hero's level has no fixed count.
        goods[i + 1] = { id = line.id, num = line.numFix > 0 and 0 or line.num }
    end
    self:Show(self.task.taskName, WrapSys.TextData_GetText(LateText), goods, AgainText)
end

function timeout_tips_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_ok" then
        WrapSys.TaskSys_SendResetTaskReq(self.task.ID)
        self:Close()
    end
end

return timeout_tips_ui_window
