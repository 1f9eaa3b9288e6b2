-- Who a general is and what he can do.

require("GeneralPage")

card_tips_ui_window = class(GeneralPage)

function card_tips_ui_window:Show()
    local card = WrapSys.IsEnterCardTipsFromChatSys and WrapSys.CChatSys_SelectCCard or WrapSys.GetCardTipData()
    WrapSys.IsEnterCardTipsFromChatSys = false
    if not card then
        return
    end
    local about = self.window:GetTrans("about")
    self.window:SetCardItemIcon(about, "ico_pic", "square_qulity", card)
    self.window:SetCardType(self:Find(about, "cardinfo"), card)
    self:Write(about, "cardName", card.m_name)
    self:Write(about, "label_zdl", tostring(card.m_combatValue))
    self:Write(about, "cardStar", string.rep("s", card.m_starLevel))
    self:Write(about, "describ", card.m_describ)
    self:Switch(self.window:GetTrans("left"), "ToolTips_ui_window", false)
    WrapSys.InitSkillModule(self.window:GetTrans("left"), card)
end

function card_tips_ui_window:BaseHandleWidgetClick() end

return card_tips_ui_window
