-- The calendar is a page of the task window; this leads there.

daily_task_ui_window = class()

local Calendar = 1

function daily_task_ui_window:BaseInitWindow(open)
    if open then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.task_ui_window, true, Calendar, "")
    end
end

return daily_task_ui_window
