-- What one of the guild's buildings sells. Its state is the building.

guildBuild_shop_ui_window = require("ScriptWindow").Class()
guildBuild_shop_ui_window.event = EEventType.BagChange

local Text, shown = LevelPage.Text, nil

-- Who looks for something finds it at the top.
function guildBuild_shop_ui_window:InitParam(item)
    self.wanted = item
end

function guildBuild_shop_ui_window:Opened(state)
    self.building = WrapSys.GuildSys_GetGuildBuildItem(state == 42 and 42 or 41)
    self.goods = {}
    for _, goods in pairs(WrapSys.GuildSys_GetGuildShopList(self.building.ID)) do
        table.insert(self.goods, goods.itemID == self.wanted and 1 or #self.goods + 1, goods)
    end
    self.wanted = nil
end

function guildBuild_shop_ui_window:Refresh()
    local money = self.goods[1].costID
    shown, self.level = self, WrapSys.GuildSys_GetMyGuildBuildData(self.building.ID).level
    self.share = WrapSys.GuildSys_GetGuildBuildingLv(self.level).goodsDiscount
    self:Label("purpose", Text(4035510, self.building.name, self.level, self.share // 10 .. "%"))
    self:Label("purse", WrapSys.GetItemNumInPack(money))
    self.window:SetSprite(self.window:GetTrans("purse_icon"), WrapSys.GetItem(money).icon)
    self:List(#self.goods, "guildBuild_shop_ui_window.ShowRow")
end

function guildBuild_shop_ui_window.ShowRow(row, index)
    local window, goods = shown.window, shown.goods[index + 1]
    local isSold = shown.level >= goods.requiredBldgLvl
    row.Name = tostring(index)
    window:ShowCell(row:Find("cell"), goods.itemID, 0)
    window:SetLabel(row:Find("item_name"), WrapSys.GetItem(goods.itemID).name)
    window:SetLabel(row:Find("words"), isSold and Text(4035509, WrapSys.GetItemNumInPack(goods.itemID)) or Text(4035508, goods.requiredBldgLvl))
    window:ShowCost(row:Find("price"), goods.costID, goods:PriceOf(1, shown.share))
    window:SetGray(row:Find("btn_buy"), not isSold, false)
end

function guildBuild_shop_ui_window:Click(name, button)
    if name == "btn_buy" then
        GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_SHOP_BUY, { guildShopBuy = { id = self.goods[tonumber(button.Parent.Name) + 1].ID, count = 1 } }, self.refresh)
    end
end

return guildBuild_shop_ui_window
