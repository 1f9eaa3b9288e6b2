-- Shows off a costume that was just activated. It gets the costume's id.

shizhuang_show_ui_window = class()

function shizhuang_show_ui_window:Construct(window)
    self.window = window
end

function shizhuang_show_ui_window:InitParam(id)
    self.id = id or self.id
end

function shizhuang_show_ui_window:BaseInitWindow(open, state)
    local window = self.window
    window:BaseIniwWindow(open, state)
    local row = open and self.id and WrapSys.PackSys_GetAvatar(self.id)
    if row then
        window:SetLabel(window:GetTrans("name"), WrapSys.CPlayerTitleSys_GetQualityColor(row.quality) .. row.name)
        require("CostumeCard").Show(window, row, "     ")
    end
end

return shizhuang_show_ui_window
