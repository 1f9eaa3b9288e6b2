-- How a battle for a city has ended: who has it, and the best fighters.

citybattle_jiesuan_ui_window = require("ScriptWindow").Class()

local Text, Guilds, shown = LevelPage.Text, 4, nil

function citybattle_jiesuan_ui_window:Opened()
    local result = WrapSys.GuildCityBattleSys_GetCityBattleResult()
    WrapSys.AudioSys_StopMusic()
    WrapSys.AudioSys_PlayEffect(result and result.isWin and "Music/music_victory" or "Music/music_defeat")
end

function citybattle_jiesuan_ui_window:Refresh()
    local window, result = self.window, WrapSys.GuildCityBattleSys_GetCityBattleResult()
    if not result then
        return
    end
    local name = ""
    for _, map in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResSceneMapList")) do
        name = map.ID == result.cityId and map.mapName or name
    end
    self:Label("title", result.isWin and Text(result.isDefenceSuc and 4037551 or 4037550, name) or Text(4037552, name, result.owner or ""))
    for i = 1, Guilds do
        local guild, line = result.guildRank and i <= #result.guildRank and result.guildRank[i - 1], window:GetTrans("guild" .. i)
        line:SetActive(not not guild)
        if guild then
            window:SetLabel(line:Find("place"), tostring(i))
            window:SetLabel(line:Find("name"), guild.guild_name)
            window:SetLabel(line:Find("points"), tostring(guild.guild_score))
            window:SetLabel(line:Find("kills"), tostring(guild.guild_kill))
        end
    end
    shown, self.lines = self, result.rankInfoList
    self:List(#self.lines, "citybattle_jiesuan_ui_window.ShowRow")
    local own = result.myRankInfo
    self:Label("own", own and Text(4037563, own.ranking, own.point, own.killnum) or "")
end

function citybattle_jiesuan_ui_window.ShowRow(row, index)
    require("LuaWindow.citybattle_play_ui_window").Fill(shown.window, row, shown.lines[index])
end

function citybattle_jiesuan_ui_window:Click(name)
    if name == "btn_next" then
        self:Close()
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.citybattle_award_ui_window, true, 0, "")
    end
end

return citybattle_jiesuan_ui_window
