-- A red packet that opens to whoever says its phrase.

hongbao_password_ui_window = require("ScriptWindow").Class()

local asked, shown = { phrase = "" }, nil

function hongbao_password_ui_window.SetOpenParams(id, place, isOpen, phrase)
    asked = { id = id, place = place, isOpen = isOpen, phrase = phrase or "" }
    if shown then
        shown.refresh()
    end
end

function hongbao_password_ui_window:Opened()
    shown = self
    WrapSys.BaseUI_SetUIInputValue(self.window:GetTrans("typed"), "")
end

function hongbao_password_ui_window:Refresh()
    self:Label("phrase", asked.phrase)
end

function hongbao_password_ui_window:Click(name)
    local field = self.window:GetTrans("typed")
    if name == "btn_copy" then
        WrapSys.BaseUI_SetUIInputValue(field, asked.phrase)
    elseif name == "btn_open" and WrapSys.BaseUI_GetUIInputValue(field):lower() ~= asked.phrase:lower() then
        WrapSys.BaseUI_ShowTips(4040074, nil)
    elseif name == "btn_open" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.hongbao_password_ui_window, false, 0, "")
        WrapSys.RedPacketSys_LookOrOpenRedPacketDetail(asked.id, asked.place, asked.isOpen)
    end
end

return hongbao_password_ui_window
