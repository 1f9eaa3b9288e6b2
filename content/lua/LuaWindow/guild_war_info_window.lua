-- The wars of one guild, and how one of them stands. Its state is the guild's place in the list.

guild_war_info_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil

function guild_war_info_window:Opened(state)
    local guilds = WrapSys.GuildSys_GetWildGuildList() or {}
    self.guild, self.wars = state < #guilds and guilds[state] or nil, WrapSys.GuildSys_GetSortedWarState(state)
    self:Hear(EEventType.UI_Msg_UpdateWildWarStateInfo, function(war)
        if war then
            self:ShowWar(war)
        end
    end)
    self.window:SetActive("details", false)
    if #self.wars > 0 then
        WrapSys.GuildSys_GuildWildWarState(self.wars[0].war_id, self.guild.gid)
    end
end

function guild_war_info_window:Refresh()
    shown = self
    self:Label("guild", self.guild and self.guild.name or "")
    self.window:SetActive("empty", #self.wars == 0)
    self:List(#self.wars, "guild_war_info_window.ShowRow")
end

function guild_war_info_window.ShowRow(row, index)
    local war = shown.wars[index]
    row.Name = tostring(index)
    shown.window:SetLabel(row:Find("name"), war.target_name)
    shown.window:SetLabel(row:Find("state"), Text(not war.is_finish and 4035515 or war.is_win and 4035516 or 4035517))
end

function guild_war_info_window:ShowWar(war)
    self.window:SetActive("details", true)
    self:Label("clock", war.is_finish and Text(4035519) or Text(4035518, (war.end_time - WrapSys.TimerSys_GetCurrentDateTime() + 59) // 60 .. " min"))
    for _, name in ipairs({ "attack", "target" }) do
        local node, side, lines = self.window:GetTrans(name), war[name], {}
        for _, hero in pairs(side.kills) do
            lines[#lines + 1] = hero.name .. "  ×" .. hero.count
        end
        self.window:SetLabel(node:Find("name"), side.name)
        self.window:SetLabel(node:Find("score"), tostring(side.score))
        self.window:SetLabel(node:Find("kills"), #lines > 0 and table.concat(lines, "\n") or Text(4035520))
    end
end

function guild_war_info_window:Click(name)
    if tonumber(name) then
        WrapSys.GuildSys_GuildWildWarState(self.wars[tonumber(name)].war_id, self.guild.gid)
    end
end

return guild_war_info_window
