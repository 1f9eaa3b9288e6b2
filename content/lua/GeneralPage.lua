-- What the generals' windows that are scripts have in common.

GeneralPage = class()

function GeneralPage:Construct(window)
    self.window = window
end

-- A general and one of his slots come as one number.
function GeneralPage:InitParam(param)
    if param then
        self.general, self.slot = param // 100, param % 100
    end
end

function GeneralPage:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    self.open = open
    if open then
        self:Show()
    end
end

function GeneralPage:Find(parent, name)
    return self.window:GetTrans(parent, name)
end

function GeneralPage:Write(parent, name, text)
    self.window:SetLabel(self:Find(parent, name), text)
end

function GeneralPage:Switch(parent, name, on)
    self.window:SetActive(self:Find(parent, name), on)
end

-- Fills "attr1", "attr2" and so on.
function GeneralPage:WriteLines(parent, lines, count)
    for i = 1, count do
        self:Write(parent, "attr" .. i, lines[i] or "")
    end
end

-- Fills "cost1" and "cost2".
function GeneralPage:ShowCosts(parent, costs)
    for i, cost in pairs(costs) do
        local node = self:Find(parent, "cost" .. i + 1)
        self.window:ShowCost(node, cost.id, cost.num)
        if cost.id ~= 100000 then
            local owned = WrapSys.PackSys_GetSPItemCountByID(cost.id)
            self:Write(node, "num", (owned < cost.num and "[f82b2b]" or "") .. owned .. "/" .. cost.num)
        end
    end
end

-- Shows where to get the first thing that is short.
function GeneralPage:CanPay(costs)
    for _, cost in pairs(costs) do
        local lack = cost.num - WrapSys.PackSys_GetSPItemCountByID(cost.id)
        if lack > 0 then
            self.window:ShowItemTips(cost.id, lack, 10)
            return false
        end
    end
    return true
end

function GeneralPage.Property(property, value)
    local shown = WrapSys.CCardSys_IsThousandthByProperty(property) and string.format("%.1f%%", value / 10) or value
    return WrapSys.GetCardAttributeTextByProperty(property) .. "+" .. shown
end

function GeneralPage.Tell(text)
    WrapSys.BaseUI_ShowTips(text, nil)
end
