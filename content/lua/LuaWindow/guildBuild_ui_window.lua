-- Raises the guild's buildings with its funds.

guildBuild_ui_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil
local Hall = 11

guildBuild_ui_window.event = EEventType.UI_Msg_UpdateGuildBuildInfo

local function LevelOf(building)
    return building.ID == Hall and shown.guild.level or WrapSys.GuildSys_GetMyGuildBuildData(building.ID).level
end

function guildBuild_ui_window:Refresh()
    shown, self.guild, self.buildings = self, WrapSys.GuildSys_getGuildInfo(), WrapSys.GuildSys_GetGuildBuildList()
    self.window:SetSprite(self.window:GetTrans("purse_icon"), "ico_chest_gold")
    self:Label("purse", self.guild and self.guild.money or 0)
    self:List(self.guild and #self.buildings or 0, "guildBuild_ui_window.ShowRow")
end

function guildBuild_ui_window.ShowRow(row, index)
    local window, building = shown.window, shown.buildings[index]
    local higher = WrapSys.GuildSys_GetGuildBuildingLv(LevelOf(building) + 1)
    local price = higher and higher.fundCost * building.upCostCoef // 1000
    local isPlanned = building.ID ~= Hall and higher ~= nil and shown.guild.level >= higher.requiredMainLvl
    row.Name = tostring(index)
    window:SetLabel(row:Find("name"), Text(4035504, building.name, LevelOf(building)))
    window:SetLabel(row:Find("words"), building.upFuncDesc[0])
    window:SetLabel(row:Find("price"), building.ID == Hall and "" or not higher and Text(4035503) or not isPlanned and Text(4035502, higher.requiredMainLvl)
        or (price > shown.guild.money and "[ff8a7a]" or "") .. Text(4035501, price))
    row:Find("btn_build"):SetActive(isPlanned and WrapSys.GuildSys_GetGonghuiPower().upBuilding == 1)
end

function guildBuild_ui_window:Click(name, button)
    if name == "btn_build" then
        local building = self.buildings[tonumber(button.Parent.Name)]
        GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_BUILDING_UPGRADE, { guildBuildingUpgrade = { id = building.ID, new_level = LevelOf(building) + 1 } })
    end
end

return guildBuild_ui_window
