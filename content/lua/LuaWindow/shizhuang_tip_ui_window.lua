-- The item that activates a costume. It gets an entry of the bag; in state 2 it tells where the item is found.

local CostumeCard = require("CostumeCard")

shizhuang_tip_ui_window = class()

local Ways, HeldText, FoundText = 2, 4028040, 4028041

function shizhuang_tip_ui_window:Construct(window)
    self.window = window
end

function shizhuang_tip_ui_window:InitParam(entry)
    self.item = entry and entry.m_item or self.item
end

function shizhuang_tip_ui_window:BaseInitWindow(open, state)
    local window, item = self.window, self.item
    window:BaseIniwWindow(open, state)
    local row = open and item and WrapSys.PackSys_GetAvatar(item.avatarID)
    if not row then
        return
    end
    local held, ways = WrapSys.PackSys_GetItem(item.ID).m_own, {}
    for _, way in pairs(WrapSys.PackSys_GetCurrencyGuideTableInfo(item.ID, false)) do
        ways[#ways + 1] = way.text
    end
    window:SetLabel(window:GetTrans("title"), item.name)
    window:SetLabel(window:GetTrans("words"), item.describe)
    window:SetLabel(window:GetTrans("where"), state == Ways and #ways > 0 and WrapSys.TextData_GetText(FoundText, { table.concat(ways, ", ") })
        or WrapSys.TextData_GetText(HeldText, { tostring(held) }))
    window:GetTrans("btn_use"):SetActive(held > 0)
    window:GetTrans("sign"):SetActive(row.is_fashion == CostumeCard.Artifact)
    window:SetSprite(window:GetTrans("sign"), row.icon)
    CostumeCard.Show(window, row, "\n")
end

function shizhuang_tip_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_use" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.shizhuang_tip_ui_window, false, 0, "")
        WrapSys.FashionSys_JihuoFashion(self.item.avatarID)
    end
end

return shizhuang_tip_ui_window
