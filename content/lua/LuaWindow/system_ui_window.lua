-- The settings. A window that makes an object of its own: copy this one for a new window.

system_ui_window = class()

function system_ui_window:Construct(window)
    self.window = window
end

-- Opens and closes. The window is there after BaseIniwWindow.
function system_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if open then
        self.music = self.window:GetTrans("music"):Get("Toggle")
        self.sounds = self.window:GetTrans("sounds"):Get("Toggle")
        self.music.Value = not WrapSys.AudioSys_IsMusicMute
        self.sounds.Value = not WrapSys.AudioSys_IsEffectMute
    end
end

-- Toggles have changed when this is called.
function system_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "music" then
        WrapSys.AudioSys_IsMusicMute = not self.music.Value
    elseif button.Name == "sounds" then
        WrapSys.AudioSys_IsEffectMute = not self.sounds.Value
    elseif button.Name == "btn_picture" then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("set_image_ui_window", true, 1, "")
    end
end

return system_ui_window
