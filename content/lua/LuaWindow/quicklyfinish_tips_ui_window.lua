-- A task against the clock: do it, or pay to have it done. Its state is the task.

require("TaskOffer")

quicklyfinish_tips_ui_window = class(TaskOffer)

local OfferText, PayText = 4021536, 4021537

function quicklyfinish_tips_ui_window:Fill(id)
    local task = WrapSys.GetLocalTaskById(id)
    local owned = tostring(WrapSys.GetItemNumInPack(task.overTimeItem))
    self.task = task
    self:Show(task.taskName, WrapSys.TextData_GetText(OfferText, { owned }), { { id = task.overTimeItem, num = task.overTimeItNum } }, PayText)
end

function quicklyfinish_tips_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_ok" then
        self:Close()
        WrapSys.TaskSys_SendQuickFinishReq(self.task.ID)
    elseif button.Name == "btn_go" then
        self:Close()
        WrapSys.TaskSys_SetAutoTaskState(true)
        WrapSys.TaskSys_RunTask(self.task)
    end
end

return quicklyfinish_tips_ui_window
