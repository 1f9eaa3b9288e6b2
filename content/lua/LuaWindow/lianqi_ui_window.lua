-- The four souls of the smith's stamp.

lianqi_ui_window = class()

local FirstType, TopText = 2, 8001825

-- The name of each soul's level, and what its row gives.
local Souls = {
    { "YiyuanhunLevel", function(row) return row.attack end },
    { "LiangyihunLevel", function(row) return row.hp end },
    { "SancaihunLevel", function(row) return row.crit end },
    { "SixianghunLevel", function(row) return row.critdamage / 10 .. "%" end },
}

function lianqi_ui_window:Construct(window)
    self.window = window
end

function lianqi_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if open then
        self:Show()
    end
end

function lianqi_ui_window:Show()
    local window = self.window
    for i, soul in ipairs(Souls) do
        local node, soulType, level, gives = window:GetTrans("soul" .. i), FirstType + i - 1, WrapSys[soul[1]], soul[2]
        local row, nextRow = WrapSys.SmeltSys_GetSmeltUpgradeData(soulType, level), WrapSys.SmeltSys_GetSmeltUpgradeData(soulType, level + 1)
        local owned = WrapSys.PackSys_GetSPItemCountByID(row.costID)
        window:SetLabel(node:Find("name"), row.name)
        window:SetLabel(node:Find("level"), WrapSys.TextData_GetText(EnumText.ET_LevelOf, { tostring(level) }))
        window:SetLabel(node:Find("value"), "+" .. gives(row) .. (nextRow and "[4be432]  > " .. gives(nextRow) or ""))
        window:ShowCell(node:Find("material"), row.costID, 0)
        window:SetLabel(node:Find("count"), nextRow and (owned < row.costNum and "[f82b2b]" or "[4be432]") .. owned .. "/" .. row.costNum or "-")
        window:SetGray(node:Find("btn_raise"), not nextRow, false)
        node:Find("btn_raise/redPoint"):SetActive(WrapSys.SmeltSys_CheckLianqiRedPoint(soulType, level))
    end
end

function lianqi_ui_window:BaseHandleWidgetClick(button)
    if button.Name ~= "btn_raise" then
        return
    end
    local column = button.Parent
    local i = tonumber(column.Name:match("%d"))
    if not WrapSys.SmeltSys_GetSmeltUpgradeData(FirstType + i - 1, WrapSys[Souls[i][1]] + 1) then
        WrapSys.BaseUI_ShowTips(0, WrapSys.TextData_GetText(TopText))
        return
    end
    WrapSys.SmeltSys_ReqLianqi(FirstType + i - 1, function()
        WrapSys.AudioSys_PlayEffect("UI/UI_effect_1")
        if not WrapSys.IsNil(self.window) then
            self:Show()
        end
    end)
end

return lianqi_ui_window
