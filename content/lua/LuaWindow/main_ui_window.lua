-- The menu of the city. A window that works with its table alone: there is one of it, and it keeps nothing.

main_ui_window = {}

local window

function main_ui_window.Init(opened)
    window = opened
end

function main_ui_window.InitWindow(open, state)
    window:BaseIniwWindow(open, state)
end

function main_ui_window.HandleWidgetClick(button)
    if button.Name == "btn_settings" then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("system_ui_window", true, 0, "")
    elseif button.Name == "btn_login" then
        WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(991007), function()
            WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_LoginOut)
        end)
    elseif button.Name == "btn_leave" then
        WrapSys.GameRoot_AskToQuit()
    end
end
