-- Signing up for the battle of Jing, how the day went, and its four gifts.

jingzhou_participate_ui_window = require("ScriptWindow").Class()
jingzhou_participate_ui_window.event = EEventType.JingZhouRewardPick

local Text, Gifts, Cells, ForBattles, Everybody = LevelPage.Text, 4, 2, 1, 0

local function Rewards()
    local gifts = {}
    for _, row in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResJingZhouRewardList")) do
        gifts[row.ID.id] = row
    end
    return gifts
end

function jingzhou_participate_ui_window:Opened()
    WrapSys.JingZhouBattleSys_SetJingZhouBattle(Everybody)
    self.gifts, self.hasWaited = self.gifts or Rewards(), false
    self:Repeat(1)
end

function jingzhou_participate_ui_window:Count(name, number)
    self.window:SetLabel(self.window:GetTrans(name):Find("number"), tostring(number))
end

function jingzhou_participate_ui_window:Refresh()
    local window, isWaiting, isDouble = self.window, WrapSys.JingZhouBattleSys_IsMatching(), WrapSys.JingZhouBattleSys_IsInDoubleTime()
    self:Count("battles", WrapSys.JingZhouBattleSys_GetJoinTimes())
    self:Count("wins", WrapSys.JingZhouBattleSys_GetWinTimes())
    self:Count("honour", WrapSys.JingZhouBattleSys_GetTodayReward())
    local now, canApply = WrapSys.TimerSys_GetCurrentDateTime(), WrapSys.JingZhouBattleSys_CanApply()
    self.hasWaited = self.hasWaited or isWaiting
    -- Whoever was waiting is on his way into it.
    local battle = WrapSys.JingZhouBattleSys_GetBattleInfo()
    local isCalled = self.hasWaited and not isWaiting and not canApply and battle ~= nil and now < battle.finishTime
    window:SetActive("btn_apply", not isWaiting and not isCalled)
    window:SetActive("btn_quit", isWaiting)
    window:SetGray(window:GetTrans("btn_apply"), not isWaiting and not canApply)
    if isWaiting then
        local seconds = now - WrapSys.JingZhouBattleSys_GetBeginMatchingTime()
        self:Label("state", Text(4037008, string.format("%d:%02d", seconds // 60, seconds % 60),
            WrapSys.JingZhouBattleSys_GetNumberOfMatchedPlayers(), WrapSys.JingZhouBattleSys_GetPlayerNumberNeedForMatch()))
    else
        self:Label("state", Text(canApply and 4037009 or isCalled and 4037021 or 4037011))
    end
    self:Label("double", isDouble and Text(4037010, math.ceil(WrapSys.JingZhouBattleSys_GetLeftDoubleTime() / 60)) or "")
    for i = 1, Gifts do
        self:ShowGift(window:GetTrans("gift" .. i), self.gifts[i])
    end
end

function jingzhou_participate_ui_window:ShowGift(card, gift)
    local window, isForBattles, isTaken = self.window, gift.ID.type == ForBattles, false
    for _, id in pairs(WrapSys.JingZhouBattleSys_GetGiftIdList()) do
        isTaken = isTaken or id == gift.ID.id
    end
    local done = isForBattles and WrapSys.JingZhouBattleSys_GetJoinTimes() or WrapSys.JingZhouBattleSys_GetWinTimes()
    window:SetLabel(card:Find("what"), Text(isForBattles and 4037013 or gift.param == 1 and 4037015 or 4037014, gift.param))
    LevelPage.ShowRewards(window, card:Find("rewards"), LevelPage.Rewards(gift.award, "num"), Cells)
    card:Find("btn_take"):SetActive(not isTaken)
    card:Find("taken"):SetActive(isTaken)
    window:SetGray(card:Find("btn_take"), done < gift.param)
end

function jingzhou_participate_ui_window:Click(name, button)
    if name == "btn_apply" then
        WrapSys.JingZhouBattleSys_RequestApply(function() end)
    elseif name == "btn_quit" then
        WrapSys.JingZhouBattleSys_RequestQuit(function() end)
    elseif name == "btn_take" then
        local gift = self.gifts[tonumber(button.Parent.Name:match("%d"))]
        WrapSys.JingZhouBattleSys_SendPickGiftMsg(gift.ID.id, gift.ID.type)
    end
end

return jingzhou_participate_ui_window
