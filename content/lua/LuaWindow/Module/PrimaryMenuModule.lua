-- The menu at the lower edge of the main screen.

local PrimaryMenuModule = class()

local function AskToLeave()
    WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(991007), function()
        WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_LoginOut)
    end)
end

function PrimaryMenuModule:BaseHandleWidgetClick(button)
    if button.Name == "btn_settings" then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("system_ui_window", true, 0, "")
    elseif button.Name == "btn_login" then
        AskToLeave()
    elseif button.Name == "btn_leave" then
        WrapSys.GameRoot_AskToQuit()
    end
end

return PrimaryMenuModule
