-- What mini heroes eat and carry on their journeys.

MiniHero_shop_ui_window = require("ScriptWindow").Class()
MiniHero_shop_ui_window.event = EEventType.BagChange

local Text, Most = LevelPage.Text, 99
local shown

function MiniHero_shop_ui_window:Opened()
    self.goods = LevelPage.Rows("ResTravelStoreList")
    self.row, self.count = self.row or self.goods[1], 1
end

local function Worth(row)
    local lines = { Text(4030946, row.distance_down, row.distance_up) }
    if row.affinity > 0 then
        lines[#lines + 1] = Text(4030947, row.affinity)
    end
    if row.time_discount > 0 then
        lines[#lines + 1] = Text(4030948, row.time_discount)
    end
    return table.concat(lines, "\n")
end

function MiniHero_shop_ui_window:Refresh()
    local window, item = self.window, WrapSys.GetItem(self.row.ID)
    shown, self.rows = self, {}
    self:List(#self.goods, "MiniHero_shop_ui_window.ShowRow")
    window:ShowCell(window:GetTrans("chosen"), item.ID, WrapSys.PackSys_GetSPItemCountByID(item.ID))
    self:Label("item_name", window:GetCardColorByQuality(item.quality) .. item.name)
    self:Label("about", item.describe)
    self:Label("worth", Worth(self.row))
    self:Label("amount", self.count)
    window:ShowCost(window:GetTrans("total"), self.row.cost_id, self.row.cost_num * self.count)
end

function MiniHero_shop_ui_window.ShowRow(node, index)
    local window, row = shown.window, shown.goods[index + 1]
    local item = WrapSys.GetItem(row.ID)
    shown.rows[node] = row
    window:SetSprite(node:Find("paper"), row == shown.row and "row_selected" or "row")
    window:ShowCell(node:Find("cell"), row.ID, 0)
    window:SetLabel(node:Find("name"), item.name)
    window:SetLabel(node:Find("note"), Text(4030946, row.distance_down, row.distance_up))
    window:ShowCost(node:Find("price"), row.cost_id, row.cost_num)
end

function MiniHero_shop_ui_window:Click(name, button)
    if self.rows[button] then
        self.row, self.count = self.rows[button], 1
        self:Refresh()
    elseif name == "less" or name == "more" then
        self.count = math.max(1, math.min(Most, self.count + (name == "more" and 1 or -1)))
        self:Refresh()
    elseif name == "btn_buy" then
        local row, count = self.row, self.count
        MallSys.Pay(self.window, row.cost_id, row.cost_num * count, function() WrapSys.MiniHeroSys_SendBuyItemReq(row.ID, count, self.refresh) end)
    end
end

return MiniHero_shop_ui_window
