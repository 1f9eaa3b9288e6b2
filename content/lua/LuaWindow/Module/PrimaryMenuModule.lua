-- The menu of the main screen.

local PrimaryMenuModule = class()

-- Gets the node that the menu stands on.
function PrimaryMenuModule:Construct(place)
    self.place = place
end

function PrimaryMenuModule:BaseHandleWidgetClick(button)
    if button.Name == "btn_settings" then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("system_ui_window", true, 0, "")
    elseif button.Name == "btn_first_steps" then
        self:ShowFirstSteps()
    elseif button.Name == "btn_login" then
        WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(991007), function()
            WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_LoginOut)
        end)
    elseif button.Name == "btn_leave" then
        WrapSys.GameRoot_AskToQuit()
    end
end

function PrimaryMenuModule:ShowFirstSteps()
    local screen = self.place:Get("LuaModule").windowRoot
    screen:GetTrans("first_steps"):Get("FirstSteps"):Begin()
    screen:HandleFightSysSwitch()
end

return PrimaryMenuModule
