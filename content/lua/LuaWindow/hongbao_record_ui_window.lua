-- Who got what of a red packet.

hongbao_record_ui_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil

function hongbao_record_ui_window:Refresh()
    local window, packet, mine = self.window, WrapSys.RedPacketSys_GetOpenigRedPacket(), nil
    local sent, result = packet.sendRootInfo, packet.recResult
    shown, self.packet, self.best = self, packet, nil
    for _, share in pairs(result.recPlayers) do
        mine = share.player.rid == WrapSys.CAccMgr_RID and share or mine
        if result.leftNum == 0 and (not self.best or share.money.money > self.best.money.money) then
            self.best = share
        end
    end
    window:SetSprite(window:GetTrans("face"), packet.IsGolden and "packet_open_gold" or "packet_open")
    window:SetSprite(window:GetTrans("face"):Find("head"), sent.senderInfo.ico)
    self:Label("wishes", sent.content.content ~= "" and sent.content.content or packet.Row.defultContent)
    self:Label("sender", sent.senderInfo.name)
    self:Label("mine", mine and Text(4040072, mine.money.money) or "")
    self:Label("state", Text(4040073, #result.recPlayers, sent.content.num, sent.content.money.money - result.leftMoney, sent.content.money.money))
    window:SetActive("btn_thank", mine ~= nil and not mine.hasThank and sent.senderInfo.rid ~= WrapSys.CAccMgr_RID)
    self:List(#result.recPlayers, "hongbao_record_ui_window.ShowRow")
end

function hongbao_record_ui_window.ShowRow(row, index)
    local window, share = shown.window, shown.packet.recResult.recPlayers[index]
    window:SetSprite(row:Find("head"), share.player.ico)
    window:SetLabel(row:Find("name"), share.player.name)
    window:SetLabel(row:Find("money"), tostring(share.money.money))
    row:Find("best"):SetActive(shown.best ~= nil and shown.best.player.rid == share.player.rid)
end

function hongbao_record_ui_window:Click(name)
    if name == "btn_thank" then
        WrapSys.RedPacketSys_SendThankMsg(self.packet.uID, self.packet.Place, self.packet.type)
    end
end

return hongbao_record_ui_window
