-- The weekly chain of errands. It is opened with the row of the stretch that the player is at; in state 1 he has taken it on already.

require("TaskOffer")

vip_tasks_ui_window = class(TaskOffer)

local Chain, TitleText, OfferText, TakeText, GoText = 3010001, 4021526, 4021527, 4021528, 4021512

local function Run()
    local step = WrapSys.GetLocalTaskById(WrapSys.TaskSys_GetChildTaskID(Chain))
    if step then
        WrapSys.TaskSys_SetAutoTaskState(true)
        WrapSys.TaskSys_RunTask(step)
    end
end

function vip_tasks_ui_window:Fill(state)
    local row = self.parameter
    local goal = WrapSys.TableLoader_GetEntry("tarvo_resource.ResWeeklyTaskList", row.ID + row.getTask) or row
    self.isTaken = state == 1
    self:Show(WrapSys.TextData_GetText(TitleText), WrapSys.TextData_GetText(OfferText, { tostring(goal.ID) }), goal.special, self.isTaken and GoText or TakeText)
end

function vip_tasks_ui_window:BaseHandleWidgetClick(button)
    if button.Name ~= "btn_ok" then
        return
    end
    self:Close()
    if self.isTaken then
        Run()
    else
        WrapSys.TaskSys_SendGetWeekTask(self.parameter.ID, TaskOffer.Once(Run))
    end
end

return vip_tasks_ui_window
