-- The reward of a chapter of the story. It is opened with the reward's task.

require("TaskOffer")

chapter_reward_ui_window = class(TaskOffer)

local ClaimText, LaterText, DoneText, ProgressText = 4021513, 4021523, 4021524, 4021525

function chapter_reward_ui_window:Fill()
    local task, status = WrapSys.GetLocalTaskById(self.parameter), WrapSys.TaskSys_GetTaskById(self.parameter)
    self.isDone = status ~= nil and WrapSys.IsTaskFinish(status)
    local state = self.isDone and WrapSys.TextData_GetText(DoneText)
        or WrapSys.TextData_GetText(ProgressText, { tostring(status and status.m_progress or 0), tostring(task.completeTimes) })
    local words = self.isDone and task.taskDialogCommit ~= "" and task.taskDialogCommit or task.taskInformation
    self:Show(task.taskName, words .. "\n" .. state, task.reward, self.isDone and ClaimText or LaterText)
end

function chapter_reward_ui_window:BaseHandleWidgetClick(button)
    if button.Name ~= "btn_ok" then
        return
    end
    local id = self.parameter
    if self.isDone then
        self.isDone = false
        WrapSys.TaskSys_SendReceiveReward(id, TaskOffer.Once(function()
            WrapSys.HandleTaskResultWindow_ShowTask(id)
        end))
    end
    self:Close()
end

return chapter_reward_ui_window
