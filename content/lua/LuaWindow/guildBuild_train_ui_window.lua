-- What one of the guild's buildings teaches for medals. Its state is the building.

guildBuild_train_ui_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil
local Medals = 100130

local function LevelOf(training)
    local learnt = WrapSys.GuildSys_GetGuildBuildTrainData(training.ID)
    return learnt and learnt.level or 0
end

local function Gain(training, level)
    local row = WrapSys.GuildSys_GetGuildBuildTrainLv(level)
    return string.format("[9ad8a8]+%.1f%%[-]", (row and row[training.attrID] or 0) / 10)
end

function guildBuild_train_ui_window:Opened(state)
    self.building, self.rows = WrapSys.GuildSys_GetGuildBuildItem(state) or WrapSys.GuildSys_GetGuildBuildItem(31), {}
    for _, training in ipairs(LevelPage.Rows("ResGonghuiTrainingList")) do
        self.rows[#self.rows + 1] = training.bldgID == self.building.ID and training or nil
    end
end

function guildBuild_train_ui_window:Refresh()
    shown, self.most = self, WrapSys.GuildSys_GetGuildBuildingLv(WrapSys.GuildSys_GetMyGuildBuildData(self.building.ID).level).trainingMaxLvl
    self:Label("purpose", Text(4035507, self.building.name, self.most))
    self:Label("purse", WrapSys.GetItemNumInPack(Medals))
    self:List(#self.rows, "guildBuild_train_ui_window.ShowRow")
end

function guildBuild_train_ui_window.ShowRow(row, index)
    local window, training = shown.window, shown.rows[index + 1]
    local level = LevelOf(training)
    local higher = WrapSys.GuildSys_GetGuildBuildTrainLv(level + 1)
    row.Name = tostring(index + 1)
    window:SetSprite(row:Find("picture"), training.attrDesc)
    window:SetLabel(row:Find("name"), Text(4035504, training.name, level))
    window:SetLabel(row:Find("words"), training.description)
    window:SetLabel(row:Find("gain"), Text(higher and 4035505 or 4035506, Gain(training, level), Gain(training, level + 1)))
    row:Find("price"):SetActive(higher ~= nil)
    window:ShowCost(row:Find("price"), Medals, higher and higher.medalCost or 0)
    window:SetGray(row:Find("btn_train"), level >= shown.most, false)
end

function guildBuild_train_ui_window:Click(name, button)
    if name == "btn_train" then
        GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_TRAIN, { guildTrain = { id = self.rows[tonumber(button.Parent.Name)].ID } }, function(answer)
            for _, training in ipairs(answer.guildTrainDataAck.trains) do
                WrapSys.GuildSys_UpdateGuildBuildTrainData(training.id, training.level)
            end
            self.refresh()
        end)
    end
end

return guildBuild_train_ui_window
