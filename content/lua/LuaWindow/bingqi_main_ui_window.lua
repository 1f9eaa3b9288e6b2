-- Signs up for a tournament: state 1 is that of the kings of weapons, 2 that for a general's hand.

bingqi_main_ui_window = require("ScriptWindow").Class()

local Text, Choices, Prizes, OfWeapons, SignUpLength = LevelPage.Text, 5, 4, 1, 903238

function bingqi_main_ui_window:Opened(state)
    self.kind = state
    WrapSys.WeaponKingSys_SetWeaponKingActivityType(state)
    self.count = 0
    while self.count < Choices and (self.count == 0 or WrapSys.WeaponKingSys_GetWeaponIDByIndex(self.count) ~= WrapSys.WeaponKingSys_GetWeaponIDByIndex(self.count - 1)) do
        self.count = self.count + 1
    end
    self.held = WrapSys.GetCurMainWeaponSet()
    self.chosen = 1
    for i = 1, self.count do
        if state == OfWeapons and WrapSys.WeaponKingSys_GetWeaponIDByIndex(i - 1) == self.held then
            self.chosen = i
        end
    end
    self:Repeat(1)
end

-- The hour of the next tournament.
local function Next(row)
    local now, first = WrapSys.TimerSys_GetCurrentHMSTime(), nil
    for _, hours in pairs(row.time) do
        first = first or hours.str
        if hours.startTime > now then
            return hours.str
        end
    end
    return first
end

function bingqi_main_ui_window:Refresh()
    local window, isOfWeapons = self.window, self.kind == OfWeapons
    local left, isOpen = WrapSys.WeaponKingSys_SignUpLeftTime, WrapSys.WeaponKingSys_CheckIfSignUpBegin
    local row = WrapSys.TableLoader_GetTable("tarvo_resource.ResCampaignList")
    for _, activity in pairs(row) do
        if activity.ID == (isOfWeapons and 19 or 41) then
            row = activity
        end
    end
    self:Label("title", Text(isOfWeapons and 4036700 or 4036701))
    self:Label("about", Text(4036706))
    for i = 1, Choices do
        local card, id = window:GetTrans("choice" .. i), WrapSys.WeaponKingSys_GetWeaponIDByIndex(i - 1)
        card:SetActive(i <= self.count)
        if i <= self.count then
            card.LocalPosition = { (i - (self.count + 1) / 2) * 184, 116, 0 }
            card:Find("select"):SetActive(i == self.chosen)
            window:SetLabel(card:Find("name"), WrapSys.WeaponKingSys_GetTitleIconByIndex(i - 1))
            card:Find("progress"):SetActive(not isOfWeapons)
            window:SetLabel(card:Find("state"), isOfWeapons and id == self.held and Text(4036710) or "")
            if isOfWeapons then
                window:SetSprite(card:Find("icon"), WrapSys.GetMainWeaponIcon(id))
            else
                window:SetSprite(card:Find("icon"), WrapSys.WeaponKingSys_GeWomenCardIconByIndex(i - 1))
                WrapSys.WeaponKingSys_SetCardProgress(window, card:Find("progress"), id)
            end
        end
    end
    self:Label("hint", Text(isOfWeapons and 4036707 or 4036708))
    local prizes = {}
    for _, item in pairs(WrapSys.WeaponKingSys_GetRewardInfo()) do
        prizes[#prizes + 1] = { id = item, count = 1 }
    end
    if not isOfWeapons then
        local general = WrapSys.PackSys_GetCardState(WrapSys.WeaponKingSys_GetWeaponIDByIndex(self.chosen - 1))
        prizes[#prizes + 1] = { id = general.itermid, count = 1 }
    end
    LevelPage.ShowRewards(window, window:GetTrans("prizes"), prizes, Prizes)
    self.canSign = isOpen and left > 0
    self.next = Next(row)
    self:Label("when", self.canSign and Text(4036702, self.Clock(left)) or Text(isOpen and 4036703 or 4036704, self.next))
    window:SetGray(window:GetTrans("btn_sign"), not self.canSign, false)
end

function bingqi_main_ui_window:Click(name)
    local chosen = tonumber(name:match("^choice(%d)"))
    if chosen then
        self.chosen = chosen
        self:Refresh()
    elseif name == "btn_sign" and not self.canSign then
        self.window:ShowTips(Text(4036712, self.next))
        WrapSys.WeaponKingSys_AskForWayBack()
    elseif name == "btn_sign" then
        local id = WrapSys.WeaponKingSys_GetWeaponIDByIndex(self.chosen - 1)
        if self.kind == OfWeapons and id ~= self.held then
            self.window:ShowTips(Text(4036713, WrapSys.WeaponKingSys_GetTitleIconByIndex(self.chosen - 1)))
            return
        end
        self:Close()
        WrapSys.MutexSys_ResolveSysMutex(MutexFlag.WeaponKing, function()
            WrapSys.EventSys_AddEventNow(EEventType.WeaponKing_SwitchState, 0, WeaponKingSignUpData.New(self.kind, id))
        end)
    end
end

return bingqi_main_ui_window
