-- Over a fight on the ladder: three, two, one, both healths, the clock, and the hero's generals. Those whom he does not call come by
-- themselves, as his rival's do. When the time is up he has lost.

arena_fight_ui_window = require("ScriptWindow").Class()

local Text, Beat, Countdown, Seconds, Generals, Second, Third = LevelPage.Text, 0.2, 3, 436502, 3, 908407, 908408

function arena_fight_ui_window:Opened()
    local window, own = self.window, ArenaSys.GetSelfUserInfo()
    self.fighters, self.generals = { own = own, other = ArenaSys.GetOpponentUserInfo() }, {}
    self.begins, self.hasBegun, self.isOver = WrapSys.GameRoot_GameTime + Countdown + 1, false, own == nil
    self:Hear(EEventType.AreanFightOver, function() self.isOver = true end)
    for side, fighter in pairs(self.fighters) do
        window:SetLabel(window:GetTrans(side):Find("name"), fighter.model.name .. "   [cdb98e]" .. Text(4036520, fighter.model.level))
        window:SetSprite(window:GetTrans(side):Find("face"):Find("ico"), window:GetHeadByAvatar(fighter.model.avatar, false))
    end
    local comes = { 0, WrapSys.ConstantsData_GetIntValue(Second), WrapSys.ConstantsData_GetIntValue(Third) }
    for i = 1, Generals do
        local node, card = window:GetTrans("general" .. i), own and i <= #own.cards and own.cards[i - 1]
        node:SetActive(not not card)
        if card then
            self.generals[i] = { node = node, id = card.id, comes = comes[i] }
            window:SetSprite(node:Find("ico"), WrapSys.PackSys_GetCardState(card.id).icon)
            window:SetGray(node, false)
        end
    end
    self:Repeat(Beat)
end

function arena_fight_ui_window:Refresh()
    local window, limit = self.window, WrapSys.ConstantsData_GetIntValue(Seconds)
    for side, fighter in pairs(self.fighters) do
        local bar, health = window:GetTrans(side):Find("bar"), ArenaSys.GetHealth(fighter.rid)
        bar:Get("ProgressBar").Value = health
        window:SetLabel(bar:Find("label"), math.ceil(health * 100) .. "%")
    end
    window:GetTrans("btn_yield"):SetActive(not self.isOver)
    if self.isOver then
        self:Label("count", "")
        return
    end
    local passed = math.floor(WrapSys.GameRoot_GameTime - self.begins)
    local left = math.max(limit - math.max(passed, 0), 0)
    self:Label("count", passed < 0 and math.min(-passed, Countdown) or passed == 0 and Text(4036542) or "")
    self:Label("time", string.format("%d:%02d", left // 60, left % 60))
    if passed >= 0 and not self.hasBegun then
        self.hasBegun = true
        WrapSys.EventSys_AddEventNow(EEventType.AreanFightStart)
    end
    for _, general in ipairs(self.generals) do
        if passed >= general.comes then
            self:Call(general)
        end
        window:SetLabel(general.node:Find("wait"), not general.isCalled and self.hasBegun and tostring(general.comes - passed) or "")
    end
    if left == 0 then
        ArenaSys.RequestChallengeFinish(false)
    end
end

function arena_fight_ui_window:Call(general)
    if self.hasBegun and not self.isOver and not general.isCalled then
        general.isCalled = true
        self.window:SetGray(general.node, true)
        ArenaSys.GetInstance():ArenaPlayerCallCard(ArenaSys.GetSelfCard(general.id))
    end
end

function arena_fight_ui_window:Click(name)
    local general = self.generals[tonumber(name:match("^general(%d)"))]
    if general then
        self:Call(general)
    elseif name == "btn_yield" then
        WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(4036547), function()
            if self.isOpen and not self.isOver then
                ArenaSys.RequestChallengeFinish(false)
            end
        end)
    end
end

return arena_fight_ui_window
