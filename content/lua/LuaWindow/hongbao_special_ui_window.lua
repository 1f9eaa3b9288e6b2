-- The red packets that the hero has been given to send.

hongbao_special_ui_window = require("ScriptWindow").Class()

hongbao_special_ui_window.event = EEventType.RefreshSpecialRedPacket

local World, shown = 2, nil

function hongbao_special_ui_window:Refresh()
    shown, self.seeds = self, WrapSys.RedPacketSys_GetCanSendRedPacketPoolList()
    self.window:SetActive("none", self.seeds.itemCount == 0)
    self:List(self.seeds.itemCount, "hongbao_special_ui_window.ShowRow")
end

function hongbao_special_ui_window.ShowRow(row, index)
    local window, seed = shown.window, shown.seeds:GetRedPacketByIndex(index)
    if seed then
        shown.rows[row] = seed
        window:SetSprite(row:Find("picture"), seed.IsGolden and "packet_closed_gold" or "packet_closed")
        window:SetLabel(row:Find("name"), seed.Row.title)
        window:SetLabel(row:Find("note"), LevelPage.Text(4040065, seed.Row.defultMoney))
    end
end

function hongbao_special_ui_window:Click(name, button)
    if name == "btn_give" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.hongbao_edit_ui_window, true, World, "", true, self.rows[button.Parent])
    end
end

return hongbao_special_ui_window
