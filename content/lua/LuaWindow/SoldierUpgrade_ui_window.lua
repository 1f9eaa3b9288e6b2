-- Raises the runes that a general wears.

require("GeneralPage")

SoldierUpgrade_ui_window = class(GeneralPage)

local SLOTS, CHANCE, MISSED = 5, 4025039, 3

-- By the answer's mode.
local OUTCOMES = { 4025041, 4025040, 4025042 }
local shown

LuaEvent.Add(EEventType.CardRune_RuneLevelUp, function(mode)
    if shown and shown.open and not WrapSys.IsNil(shown.window) then
        shown.Tell(OUTCOMES[mode])
        shown:Show()
        if mode ~= MISSED then
            local flash = shown.window:GetTrans("flash")
            WrapSys.AudioSys_PlayEffect("UI/UI_effect_1")
            shown.window:SetActive(flash, true)
            shown.window:PlayTweensInChildren(flash, true)
        end
    end
end)

function SoldierUpgrade_ui_window:Show()
    local runes, first = {}, nil
    for _, rune in pairs(WrapSys.CardRune_GetListCardRuneLevelUp(self.general)) do
        runes[rune.m_int_pos], first = rune, first or rune
    end
    shown, self.rune = self, runes[self.slot] or first
    for slot = 1, SLOTS do
        local node, rune = self.window:GetTrans("worn" .. slot), runes[slot]
        self.window:SetActive(node, rune ~= nil)
        if rune then
            self.window:SetItemIcon(node, "icon", "quality", rune.m_ID, 0)
            self:Write(node, "num", WrapSys.TextData_GetText(EnumText.ET_RuneLevel, { tostring(rune.m_level) }))
            self:Switch(node, "select", slot == self.rune.m_int_pos)
        end
    end
    local root = self.window:GetTrans("rune")
    self.window:SetActive(root, first ~= nil)
    self.window:SetActive(self.window:GetTrans("empty"), first == nil)
    if first then
        local step = self.rune.m_resRunemoveup
        self:ShowRune(self:Find(root, "now"), self.rune)
        self:ShowRune(self:Find(root, "after"), self.rune.m_next_Level_card_rune)
        self:Write(root, "chance", WrapSys.TextData_GetText(CHANCE, { tostring(step.possibility.showsuccess // 10) }))
        self:ShowCosts(root, step.cost)
    end
end

function SoldierUpgrade_ui_window:ShowRune(node, rune)
    local row, lines = rune.m_resItem, {}
    self.window:SetItemIcon(self:Find(node, "cell"), "icon", "quality", rune.m_ID, 0)
    self:Write(node, "name", self.window:GetCardColorByQuality(row.quality) .. row.name .. WrapSys.TextData_GetText(EnumText.ET_RuneLevel, { tostring(rune.m_level) }))
    for property, value in pairs(rune.m_dic_attribute) do
        table.insert(lines, self.Property(property, value))
    end
    self:WriteLines(node, lines, 2)
end

function SoldierUpgrade_ui_window:BaseHandleWidgetClick(button)
    local slot = button.Name:match("^worn(%d)$")
    if slot then
        self.slot = tonumber(slot)
        self:Show()
    elseif button.Name == "btn_raise" and self:CanPay(self.rune.m_resRunemoveup.cost) then
        WrapSys.CardRune_SendCardRuneLevelUp(self.rune)
    end
end

return SoldierUpgrade_ui_window
