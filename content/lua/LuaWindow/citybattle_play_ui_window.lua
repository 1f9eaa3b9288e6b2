-- Over a battle for a city: the clock, the totems and who holds them, the guilds' points, kills, and the ranks. A touch on a totem leads there.

citybattle_play_ui_window = require("ScriptWindow").Class()

local Text, Prepare, Totems, Guilds, RankSeconds, NewsSeconds, NameSeconds = LevelPage.Text, 1, 3, 4, 5, 4, 4
local shown

function citybattle_play_ui_window:BaseInitWindow(open, state)
    WrapSys.GuildCityBattleSys_StopScoreRankUpdate()
    for id, handler in pairs(self.handlers or {}) do
        LuaEvent.Remove(id, handler)
    end
    self.handlers = {}
    ScriptWindow.BaseInitWindow(self, open, state)
end

function citybattle_play_ui_window:Hear(id, handler)
    self.handlers[id] = handler
    LuaEvent.Add(id, handler)
end

function citybattle_play_ui_window:Opened()
    shown, self.ranks, self.news, self.newsEnd, self.arrival = self, nil, "", 0, WrapSys.TimerSys_GetCurrentDateTime()
    self.window:SetActive("board", false)
    self:Hear(EEventType.CityBattle_ScoreRefresh, function(status)
        self.ranks = status.rank
        self.refresh()
    end)
    self:Hear(EEventType.CityBattle_KillNotify, function(killer, dead) self:Tell(Text(4037542, killer.name, dead.name)) end)
    self:Hear(EEventType.CityBattle_Kill_Totem, function(_, totem) self:Tell(Text(4037543, totem.guildName, totem.totemName)) end)
    self:Repeat(1)
end

function citybattle_play_ui_window:Tell(news)
    self.news, self.newsEnd = news, WrapSys.TimerSys_GetCurrentDateTime() + NewsSeconds
    self.refresh()
end

function citybattle_play_ui_window:Refresh()
    local window, times, own, phase = self.window, WrapSys.GuildCityBattleSys_GetTimeMgr(), WrapSys.GuildCityBattleSys_GetMyScoreInfo(), WrapSys.GuildCityBattleSys_GetCurrentState()
    if not own then
        return
    end
    local left, now = times and times:GetTimeTowardsNextState() or 0, WrapSys.TimerSys_GetCurrentDateTime()
    if WrapSys.TarvoWindowMgr_CheckWindowOpen(TarvoWindowEnum.loading_ui_window, "") then
        self.arrival = now
    end
    self:Label("time", left < 6000 and string.format("%d:%02d", left // 60, left % 60) or "")
    self:Label("points", own.myScore)
    -- The hint stands where the name of the place is read first.
    self:Label("news", now < self.newsEnd and self.news or phase == Prepare and now > self.arrival + NameSeconds and Text(4037547) or "")
    local totems = WrapSys.GuildCityBattleSys_GetTotemList()
    for i = 1, Totems do
        local node, totem = window:GetTrans("totem" .. i), totems and i <= #totems and totems[i - 1]
        node:SetActive(not not totem)
        if totem then
            local colour = totem.guildId == 0 and "[cdb98e]" or totem.guildId == own.myGuildId and "[8fe08a]" or "[ff9a80]"
            window:SetLabel(node:Find("name"), totem.totemName)
            window:SetLabel(node:Find("owner"), colour .. (totem.guildId == 0 and Text(4037546) or totem.guildName))
            node:Find("bar"):Get("ProgressBar").Value = WrapSys.GuildCityBattleSys_GetTotemHpPerecent(totem.totemSeq)
        end
    end
    for i = 1, Guilds do
        local rank, line = self.ranks and i <= #self.ranks and self.ranks[i - 1], window:GetTrans("guild" .. i)
        line:SetActive(not not rank)
        if rank then
            window:SetLabel(line:Find("name"), (rank.gid == own.myGuildId and "[8fe08a]" or "") .. rank.guild_name)
            window:SetLabel(line:Find("score"), tostring(rank.guild_score))
        end
    end
end

function citybattle_play_ui_window:ShowRanks()
    local result = WrapSys.GuildCityBattleSys_GetCityBattleResult()
    self.lines = result and result.rankInfoList or {}
    self:List(#self.lines, "citybattle_play_ui_window.ShowRow")
    local own = result and result.myRankInfo
    self:Label("own", own and Text(4037563, own.ranking, own.point, own.killnum) or "")
end

function citybattle_play_ui_window.ShowRow(row, index)
    citybattle_play_ui_window.Fill(shown.window, row, shown.lines[index])
end

-- A line of the ranks, here and in the result.
function citybattle_play_ui_window.Fill(window, row, line)
    window:SetLabel(row:Find("place"), tostring(line.ranking))
    window:SetLabel(row:Find("name"), line.role_name)
    window:SetLabel(row:Find("guild"), line.guild_name)
    window:SetLabel(row:Find("points"), tostring(line.point))
    window:SetLabel(row:Find("kills"), tostring(line.killnum))
end

function citybattle_play_ui_window:Click(name)
    local number = tonumber(name:match("^totem(%d)"))
    if number then
        WrapSys.GuildCityBattleSys_NavToTotem(WrapSys.GuildCityBattleSys_GetTotemList()[number - 1].totemId)
    elseif name == "btn_ranks" or name == "back_btn" then
        local board = self.window:GetTrans("board")
        board:SetActive(not board.OwnActive)
        WrapSys.GuildCityBattleSys_StopScoreRankUpdate()
        if board.OwnActive then
            WrapSys.GuildCityBattleSys_UpdateScoreRankAtTimes(RankSeconds, function()
                if self.isOpen and not WrapSys.IsNil(self.window) then
                    self:ShowRanks()
                end
            end)
        end
    elseif name == "closebtn" then
        WrapSys.HandleCityBattleErrorWindow_ContentStr = Text(4037548)
        WrapSys.HandleCityBattleErrorWindow_ConsumeStr = ""
        WrapSys.HandleCityBattleErrorWindow_SetOkCallBack(WrapSys.GuildCityBattleSys_ExitBattleScene)
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.citybattle_error_ui_window, true, 0, "")
    end
end

return citybattle_play_ui_window
