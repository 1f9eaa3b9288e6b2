-- An inlaid gem has been raised. The parameter lists the old gem and the new one.

Upgrade_tip_ui_window = class()

function Upgrade_tip_ui_window:Construct(window)
    self.window = window
end

function Upgrade_tip_ui_window:InitParam(gems)
    self.gems = gems
end

function Upgrade_tip_ui_window:BaseInitWindow(open, state)
    local window = self.window
    window:BaseIniwWindow(open, state)
    for i, gem in pairs(open and self.gems or {}) do
        local side, line = window:GetTrans(i == 0 and "old" or "new"), gem.m_baseData.m_attList[0]
        local words = WrapSys.CFuWenSys_GetAttListByResFuWenShuXing(line)
        window:ShowCell(side:Find("cell"), gem.m_itemInfo.ID, 0)
        window:SetLabel(side:Find("name"), gem.m_itemInfo.name)
        -- Critical damage counts in thousandths.
        window:SetLabel(side:Find("value"), words[0] .. "+" .. (line.CritDamage > 0 and line.CritDamage / 10 .. "%" or words[1]))
    end
end

function Upgrade_tip_ui_window:BaseHandleWidgetClick()
end

return Upgrade_tip_ui_window
