-- The button on the main screen that opens the menu.

local PrimaryMenuModule = class()

function PrimaryMenuModule:BaseHandleWidgetClick(button)
    if button.Name == "btn_menu" then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("luaWindow", true, 0, "main_ui_window")
    end
end

return PrimaryMenuModule
