-- The calendar is a page of the task window; this leads there. It may be opened with one of that page's filters, from 1 for all.

daily_task_ui_window = class()

local Calendar = 1

function daily_task_ui_window:InitParam(filter)
    self.filter = filter
end

function daily_task_ui_window:BaseInitWindow(open)
    if open then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.task_ui_window, true, Calendar, "", true, self.filter)
    end
end

return daily_task_ui_window
