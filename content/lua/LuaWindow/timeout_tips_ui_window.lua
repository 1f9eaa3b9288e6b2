-- A task has run out of time, and can be begun again. Its state is the task.

require("TaskOffer")

timeout_tips_ui_window = class(TaskOffer)

local LateText, AgainText = 4021534, 4021535

function timeout_tips_ui_window:Fill(id)
    self.task = WrapSys.GetLocalTaskById(id)
    self:Show(self.task.taskName, WrapSys.TextData_GetText(LateText), self.task.reward, AgainText)
end

function timeout_tips_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_ok" then
        WrapSys.TaskSys_SendResetTaskReq(self.task.ID)
        self:Close()
    end
end

return timeout_tips_ui_window
