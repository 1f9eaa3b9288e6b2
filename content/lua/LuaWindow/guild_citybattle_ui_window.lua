-- The war for the cities: who holds each, who wants it, and what one's guild can do about that now.

guild_citybattle_ui_window = require("ScriptWindow").Class()
guild_citybattle_ui_window.event = EEventType.CityBattleInfoRefresh

local Text, Cards, Cells, Stars, CountSeconds, KindText = LevelPage.Text, 6, 2, 5, 5, 1001030
local Declare, Prepare, Battle = 0, 1, 2
local Phases = { [0] = { 4037502, 4037506 }, { 4037503, 4037507 }, { 4037504, 4037508 }, { 4037505, 4037509 } }

local function TimeText(seconds)
    local days = seconds // 86400
    return days > 0 and Text(4037528, days, seconds % 86400 // 3600) or WrapSys.GetTimeStrHourMinSec(seconds)
end

function guild_citybattle_ui_window:BaseInitWindow(open, state)
    WrapSys.GuildCityBattleSys_StopPlayerCountUpdate()
    ScriptWindow.BaseInitWindow(self, open, state)
    if open then
        WrapSys.GuildCityBattleSys_UpdatePlayerCountAtTimes(CountSeconds, function(body)
            for _, crowd in pairs(body.cityCampInfoRsp.info) do
                self.crowds[crowd.city_id] = crowd
            end
        end)
    end
end

function guild_citybattle_ui_window:Opened()
    self.names, self.crowds, self.phase = {}, {}, nil
    for _, map in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResSceneMapList")) do
        self.names[map.ID] = map.mapName
    end
    self:Repeat(1)
end

function guild_citybattle_ui_window:Refresh()
    local window, times, phase, guild = self.window, WrapSys.GuildCityBattleSys_GetTimeMgr(), WrapSys.GuildCityBattleSys_GetCurrentState(), WrapSys.GuildSys_getGuildInfo()
    if phase ~= self.phase then
        self.phase = phase
        WrapSys.GuildCityBattleSys_RequestCityBattleInfo(self.refresh)
    end
    self:Label("phase", Text(Phases[phase][1]))
    self:Label("left", times and Text(Phases[phase][2], TimeText(times:GetTimeTowardsNextState())) or "")
    window:GetTrans("progress"):Get("ProgressBar").Value = WrapSys.GuildCityBattleSys_GetPerfectInProcess()
    self:Label("chest", guild and Text(4037519, guild.money) or Text(4037520))
    local cities = WrapSys.GuildCityBattleSys_GetCityIdList()
    for i = 1, Cards do
        local card = window:GetTrans("city" .. i)
        card:SetActive(cities ~= nil and i <= #cities)
        if cities and i <= #cities then
            self:ShowCity(card, cities[i - 1], guild)
        end
    end
end

-- What the guild can do about a city, and why it can't.
function guild_citybattle_ui_window:Chance(id, city, guild)
    local declared, isOurs, isAttacked = WrapSys.GuildCityBattleSys_GetDeclaredCityId(), guild and city.owner and city.owner.id == guild.id, #city.attackers > 0
    if not guild then
        return nil, ""
    elseif self.phase == Prepare or self.phase == Battle then
        local crowd = self.crowds[id]
        return (id == declared or (isOurs and isAttacked)) and "enter" or nil, crowd and Text(4037527, crowd.total_num, crowd.guild_num) or ""
    elseif self.phase ~= Declare or isOurs then
        return nil, ""
    elseif id == declared then
        return "withdraw", ""
    elseif declared > 0 then
        return nil, ""
    end
    local owned, names = WrapSys.GuildCityBattleSys_GetOwnedCitys(), {}
    for _, before in pairs(city.preCityId) do
        for _, held in pairs(owned or {}) do
            if held == before then
                return "declare", ""
            end
        end
        names[#names + 1] = self.names[before]
    end
    return #names == 0 and "declare" or nil, #names > 0 and Text(4037526, table.concat(names, " " .. Text(4037529) .. " ")) or ""
end

function guild_citybattle_ui_window:ShowCity(card, id, guild)
    local window, city, attackers = self.window, WrapSys.GuildCityBattleSys_GetCityInfo(id), {}
    local chance, note = self:Chance(id, city, guild)
    for _, attacker in pairs(city.attackers) do
        attackers[#attackers + 1] = attacker.name
    end
    window:SetLabel(card:Find("name"), Text(4037510, self.names[id], Text(KindText + city.type)))
    window:SetLabel(card:Find("owner"), city.owner and Text(4037512, city.owner.name) or Text(4037511))
    window:SetLabel(card:Find("attackers"), #attackers > 0 and Text(4037514, table.concat(attackers, ", ")) or Text(4037513))
    window:SetLabel(card:Find("note"), note)
    for i = 1, Stars do
        window:SetSprite(card:Find("star" .. i), i <= city.star_Now and "star" or "star_empty")
    end
    LevelPage.ShowRewards(window, card:Find("rewards"), LevelPage.Rewards(city.dailyRewards_Now or city.dailyRewards, "num"), Cells)
    for name, text in pairs({ declare = 4037515, withdraw = 4037516, enter = 4037517 }) do
        card:Find("btn_" .. name):SetActive(chance == name)
        window:SetLabel(card:Find("btn_" .. name):Find("label"), Text(text))
    end
end

function guild_citybattle_ui_window:Ask(question, cost, verb, yes)
    WrapSys.HandleCityBattleErrorWindow_ContentStr = question
    WrapSys.HandleCityBattleErrorWindow_ConsumeStr = cost
    WrapSys.HandleCityBattleErrorWindow_OkStr = verb
    WrapSys.HandleCityBattleErrorWindow_SetOkCallBack(yes)
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.citybattle_error_ui_window, true, 0, "")
end

function guild_citybattle_ui_window:Click(name, button)
    local cities, number = WrapSys.GuildCityBattleSys_GetCityIdList(), tonumber(button.Parent.Name:match("^city(%d)"))
    local id = number and cities[number - 1]
    if name == "btn_history" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.citybattle_history_ui_window, true, 0, "")
    elseif name == "btn_enter" then
        WrapSys.GuildCityBattleSys_RequestEnterBattleScene(id, nil)
    elseif (name == "btn_declare" or name == "btn_withdraw") and not WrapSys.Guild_CheclSelfIsLeaderOrViceLeader() then
        self.window:ShowTips(Text(4037525))
    elseif name == "btn_declare" then
        local cost = WrapSys.GuildCityBattleSys_GetCityInfo(id).fundCost
        self:Ask(Text(4037521, self.names[id]), Text(4037522, cost), Text(4037515), function() WrapSys.GuildCityBattleSys_SendDeclareWarMsg(id, self.refresh) end)
    elseif name == "btn_withdraw" then
        self:Ask(Text(4037523, self.names[id]), "", Text(4037516), function() WrapSys.GuildCityBattleSys_SendCancelDeclareMsg(self.refresh) end)
    end
end

return guild_citybattle_ui_window
