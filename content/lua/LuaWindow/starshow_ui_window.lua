-- A constellation has been lit. The parameter is its type.

local Sky = require("Sky")

starshow_ui_window = class()

function starshow_ui_window:Construct(window)
    self.window = window
end

function starshow_ui_window:InitParam(signType)
    self.type = signType
end

function starshow_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    local sign = open and WrapSys.XingZuoSys_GetWingByType(self.type or 1)
    if sign then
        Sky.Show(self.window, self.window:GetTrans("sky"), sign, 10)
        WrapSys.AudioSys_PlayEffect("UI/UI_effect_2")
    end
end

function starshow_ui_window:BaseHandleWidgetClick()
end

return starshow_ui_window
