-- Who has held the cities of late.

citybattle_history_ui_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil

function citybattle_history_ui_window:Opened()
    WrapSys.GuildCityBattleSys_RequestCityBattleHistoryInfo(self.refresh)
end

function citybattle_history_ui_window:Refresh()
    shown, self.lines = self, WrapSys.GuildCityBattleSys_GetHistoryList() or {}
    self:List(#self.lines, "citybattle_history_ui_window.ShowRow")
end

function citybattle_history_ui_window.ShowRow(row, index)
    local window, line = shown.window, shown.lines[index]
    window:SetLabel(row:Find("city"), line.cityName)
    for name, guild in pairs({ now = line.curOwner or false, before = line.lastOwner or false, earlier = line.lastLastOwner or false }) do
        window:SetLabel(row:Find(name), guild and guild.name or "[8a7a66]" .. Text(4037535))
    end
end

return citybattle_history_ui_window
