-- The ladder: the hero's place and its bounty, four rivals, and the day's challenges.

arena_ui_window = require("ScriptWindow").Class()

local Text, Rivals, Bounties, Prices, DailyPurchases, LadderList = LevelPage.Text, 4, 3, 436, 436501, 3

-- What the shop sells for arena coins alone.
local OnlyForCoins = 414124

-- The row of the next purchase; nil when there is none today.
local function NextPrice(data)
    for _, row in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResBuytimesList")) do
        if row.ID.sys == Prices and row.ID.num == data.buy_times + 1 then
            return row.ID.num <= WrapSys.ConstantsData_GetIntValue(DailyPurchases) + ArenaSys.GetInstance():ExtraArenaTimes() and row or nil
        end
    end
end

-- Who comes by a way that has not asked the server finds no rivals yet.
function arena_ui_window:Opened()
    local data = ArenaSys.GetArenaData()
    if not data or #data.opponent == 0 then
        ArenaSys.GetInstance():RequestArenaDataLua(self.refresh)
    end
end

function arena_ui_window:Refresh()
    local window, data = self.window, ArenaSys.GetArenaData()
    if not data then
        return
    end
    local bounty, price = {}, NextPrice(data)
    for _, item in pairs(ArenaSys.GetInstance():DailyBountyForRank(data.currRank)) do
        bounty[#bounty + 1] = { id = item.m_resItem.ID, count = item.m_own }
    end
    LevelPage.ShowRewards(window, window:GetTrans("bounty"), bounty, Bounties)
    window:SetSprite(window:GetTrans("own_face"):Find("ico"), WrapSys.GetHeadIconByRID(WrapSys.CAccMgr_RID))
    self:Label("own_place", Text(4036512, data.currRank))
    self:Label("own_best", Text(4036513, data.historyRank))
    self:Label("own_power", Text(4036514, data.fight))
    self:Label("times", Text(4036515, data.times))
    window:SetGray(window:GetTrans("btn_buy"), price == nil)
    window:GetTrans("price"):SetActive(price ~= nil)
    if price then
        window:ShowCost(window:GetTrans("price"), price.coinid, price.coinnum)
    end
    for i = 1, Rivals do
        window:GetTrans("rival" .. i):SetActive(i <= #data.opponent)
        if i <= #data.opponent then
            self:ShowRival(window:GetTrans("rival" .. i), data.opponent[i - 1], data)
        end
    end
end

function arena_ui_window:ShowRival(card, rival, data)
    local window, prize = self.window, ArenaSys.GetInstance():RankUpAward(data.historyRank, rival.rank)
    window:SetSprite(card:Find("btn_look"):Find("ico"), window:GetHeadByAvatar(rival.avtar, false))
    window:SetLabel(card:Find("ribbon"):Find("place"), Text(4036512, rival.rank))
    window:SetLabel(card:Find("name"), rival.name)
    window:SetLabel(card:Find("level"), Text(4036520, rival.level))
    window:SetLabel(card:Find("power"), (rival.fight > data.fight and "[ff8a7a]" or "[8fe08a]") .. Text(4036514, rival.fight))
    window:SetLabel(card:Find("prize"), prize > 0 and Text(4036523, prize) or "")
    card:Find("coin"):SetActive(prize > 0)
    window:SetGray(card:Find("btn_fight"), data.times < 1)
end

function arena_ui_window:Click(name, button)
    local arena, data, slot = ArenaSys.GetInstance(), ArenaSys.GetArenaData(), tonumber(button.Parent.Name:match("^rival(%d)"))
    local rival = slot and data.opponent[slot - 1]
    if name == "btn_fight" and data.times < 1 then
        self.window:ShowTips(Text(4036524))
    elseif name == "btn_fight" then
        -- His place may have changed hands meanwhile; then the row is shown anew.
        arena:RequestArenaDataLua(function()
            for _, other in pairs(ArenaSys.GetArenaData().opponent) do
                if other.rid == rival.rid then
                    arena:RequestChallengeOpponent(other)
                end
            end
            self.refresh()
        end)
    elseif name == "btn_look" then
        arena:RequestOpponentModelInfo(rival.rid, function(model) arena:ShowOpponentRoleInfomationWindow(model) end)
    elseif name == "btn_buy" and not NextPrice(data) then
        self.window:ShowTips(Text(4036525))
    elseif name == "btn_buy" then
        local price = NextPrice(data)
        MallSys.Pay(self.window, price.coinid, price.coinnum, function() arena:BuyArenaTimes(self.refresh) end)
    elseif name == "btn_records" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.arena_record_ui_window, true, 0, "")
    elseif name == "btn_ranks" then
        WrapSys.RankSys_OpenRankWindow(LadderList)
    elseif name == "btn_shop" then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("shopping_ui_window", true, OnlyForCoins * 100, "shopping_ui_window")
    end
end

return arena_ui_window
