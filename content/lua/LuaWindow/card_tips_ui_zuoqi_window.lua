-- A look at a mount from its item. The state is its species.

require("Stable")

card_tips_ui_zuoqi_window = class()

local FirstMount = 101

function card_tips_ui_zuoqi_window:Construct(window)
    self.window = window
end

function card_tips_ui_zuoqi_window:BaseInitWindow(open, state)
    local window = self.window
    window:BaseIniwWindow(open, state)
    if open then
        self.row = WrapSys.MountSys_GetMountForId_Level(state, 1) or WrapSys.MountSys_GetMountForId_Level(FirstMount, 1)
        Stable.ShowModel(window, self.row)
        Stable.ShowAttributes(window, self.row, 1)
        window:SetLabel(window:GetTrans("title"), self.row.Name)
        window:SetLabel(window:GetTrans("label_zdl"), tostring(self.row.Score))
        window:SetLabel(window:GetTrans("speed"), Stable.Speed(self.row))
        window:SetLabel(window:GetTrans("about"), self.row.Describe)
    end
end

function card_tips_ui_zuoqi_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_stable" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.card_tips_ui_zuoqi_window, false, 0, "")
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.packsack_tips_ui_window, false, 0, "")
        Stable.Choose(self.row.ID.Species)
        WrapSys.MountSys_OpenLingQuWin(EnumFunctionID.MountSys)
    end
end

return card_tips_ui_zuoqi_window
