-- The hero's bad name, what it costs him, and the letter that mends it.

atone_ui_window = require("ScriptWindow").Class()

local Text, Letter = LevelPage.Text, 436500

atone_ui_window.event = EEventType.PVP_HeroEvilValueChange

function atone_ui_window:Refresh()
    local window, name, owned, offer = self.window, WrapSys.PVPSys_EvilInfo(), WrapSys.GetItemNumInPack(Letter), MallSys.RowOf(Letter)
    self:Label("evil", Text(4036501, name.curEvil))
    self:Label("penalty", name.curEvil > 0 and Text(4036502, name.debuffStr or "0%") or Text(4036506))
    window:SetActive("clean", name.curEvil == 0)
    window:GetTrans("offer"):SetActive(name.curEvil > 0)
    if name.curEvil > 0 then
        window:ShowCell(window:GetTrans("letter"), Letter, owned)
        window:GetTrans("price"):SetActive(owned == 0)
        window:ShowCost(window:GetTrans("price"), offer.coinid, offer:PriceOf(1))
        window:SetLabel(window:GetTrans("btn_atone"):Find("label"), Text(owned > 0 and 4036504 or 4036505))
    end
end

function atone_ui_window:Click(name)
    local function Use()
        if WrapSys.GetItemNumInPack(Letter) > 0 then
            WrapSys.UseItem(Letter, 1, self.refresh, self.refresh)
        end
    end
    if name == "btn_atone" and WrapSys.GetItemNumInPack(Letter) > 0 then
        Use()
    elseif name == "btn_atone" then
        local offer = MallSys.RowOf(Letter)
        MallSys.Pay(self.window, offer.coinid, offer:PriceOf(1), function() MallSys.Buy(offer, 1, Use) end)
    end
end

return atone_ui_window
