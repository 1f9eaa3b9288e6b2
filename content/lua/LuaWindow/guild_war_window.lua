-- The guilds on which war can be declared.

guild_war_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil

guild_war_window.event = EEventType.UI_Msg_UpdateGuildWildWar

local function AskForMeans()
    if WrapSys.GuildSys_getGuildInfo() then
        WrapSys.GuildSys_GuildWildWarEnableInfo()
    end
end

function guild_war_window:Opened()
    self:Hear(EEventType.UI_Msg_UpdateGuildWildWar, AskForMeans)
    self:Hear(EEventType.UI_Msg_UpdateWildWarEnableInfo, function(means)
        if means then
            self:Label("means", Text(4035514, means.money, means.count))
        end
    end)
    AskForMeans()
end

function guild_war_window:Refresh()
    shown, self.guilds, self.own = self, WrapSys.GuildSys_GetWildGuildList() or {}, WrapSys.GuildSys_getGuildInfo()
    self.window:SetActive("empty", #self.guilds == 0)
    self:List(#self.guilds, "guild_war_window.ShowRow")
end

function guild_war_window.ShowRow(row, index)
    local window, guild, running = shown.window, shown.guilds[index], WrapSys.GuildSys_GetCurWaringState(index)
    row.Name = tostring(index)
    window:SetLabel(row:Find("rank"), tostring(guild.rank_number))
    window:SetLabel(row:Find("name"), guild.name)
    window:SetLabel(row:Find("words"), Text(4035511, guild.leader_name, guild.level, guild.member_count))
    window:SetLabel(row:Find("state"), #running > 0 and "[ff8a7a]" .. Text(4035512, running[0].target_name) or Text(4035513))
    row:Find("btn_declare"):SetActive(shown.own ~= nil and guild.gid ~= shown.own.id and #running == 0)
end

function guild_war_window:Click(name, button)
    local index = tonumber(button.Parent.Name)
    if name == "btn_search" then
        WrapSys.GuildSys_SearchGuildItem(self.window:GetTrans("input"):Get("TextField").Value)
    elseif name == "btn_look" then
        WrapSys.GuildSys_ViewGuildInfo(self.guilds[index].gid)
    elseif name == "btn_wars" then
        WrapSys.GuildSys_OpenGuildWarInfoUI(index)
    elseif name == "btn_declare" then
        WrapSys.GuildSys_DecWarInfo(self.guilds[index].gid)
    end
end

return guild_war_window
