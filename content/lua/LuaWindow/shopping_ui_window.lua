-- The shop. Its state or its parameter is a page, or an item's id times 100 and a page: then it comes first, and behind it what costs the same money.

shopping_ui_window = class()

local Most = 999
-- Gold and diamonds, which the top bar always shows.
local Usual = { [100000] = true, [100030] = true, [100035] = true }
local OwnedText, LeftText, LevelText, RankText, HaveText = 4039068, 4039069, 4039070, 4039073, 90001

-- The window while it is open.
local shown

local function text(id, value)
    return WrapSys.TextData_GetText(id, { tostring(value) })
end

-- The costume that an item activates: nil for other items, else whether it lasts for good, and whether the hero has it for good.
local function costume(row)
    local item = WrapSys.GetItem(row.item_id)
    local state = item and item.avatarID > 0 and WrapSys.FashionSys_GetFashionStateByID(item.avatarID)
    if state then
        local isForGood = state.avatar.timelimit == 0
        local owned = WrapSys.FashionSys_GetFashionStateByID(state.avatar.destId)
        return isForGood, owned and owned.time == -1 or isForGood and WrapSys.PackSys_GetSPItemCountByID(row.item_id) > 0
    end
end

-- How many of a row can be bought at once.
local function most(row)
    return math.min(costume(row) and 1 or Most, MallSys.Left(row) or Most)
end

-- Clothes of the other sex are not for sale.
local function fits(row)
    local item = WrapSys.GetItem(row.item_id)
    return not item or item.avatarID <= 0 or item.sex == 0 or item.sex == WrapSys.CAccMgr_Sex
end

-- Why a row can't be bought, or how many are left of it; and whether it can.
local function note(row)
    if WrapSys.CAccMgr_Level < row.role_level then
        return text(LevelText, row.role_level), false
    elseif WrapSys.VipSys_GetVipLv() < row.vip_level then
        return text(RankText, row.vip_level), false
    elseif select(2, costume(row)) then
        return text(HaveText), false
    end
    local left = MallSys.Left(row)
    return left and text(LeftText, left) or "", left ~= 0
end

local function refresh()
    if shown then
        shown:Refresh()
    end
end

function shopping_ui_window:Construct(window)
    self.window = window
end

function shopping_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function shopping_ui_window:InitParam(wish)
    self.wish = type(wish) == "number" and wish or nil
end

function shopping_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    shown = open and self or nil
    LuaEvent.Remove(EEventType.BagChange, refresh)
    if not open then
        return
    end
    LuaEvent.Add(EEventType.BagChange, refresh)
    if not self.list then
        local node = self.window:GetTrans("list")
        self.list = node:Add("TarvoLimitScrollView")
        self.list:InitForLua(node, self.window:GetTrans("goods"), nil, { 2, 5 }, 1, false)
        self.list:SetInitItemCallLua("shopping_ui_window.ShowRow")
    end
    state, self.wish = self.wish or state, nil
    local wanted = MallSys.RowOf(state // 100)
    self:Turn(wanted and wanted.type or math.max(1, math.min(state % 100, MallSys.Pages)), wanted)
    MallSys.Fetch(refresh)
end

function shopping_ui_window:Turn(page, wanted)
    self.goods, self.cells = {}, {}
    self.window:GetTrans("Computer"):SetActive(false)
    local sameCoin = 0
    for _, row in ipairs(MallSys.Goods()) do
        if not fits(row) then
            goto next
        elseif row.type == page and wanted and row.coinid == wanted.coinid then
            sameCoin = sameCoin + 1
            table.insert(self.goods, row == wanted and 1 or sameCoin, row)
        elseif row.type == page then
            table.insert(self.goods, row)
        end
        ::next::
    end
    for i = 1, MallSys.Pages do
        self.window:ShowChosen(self.window:GetTrans("page" .. i), i == page, "select", "unselect")
    end
    self.chosen, self.count = self.goods[1], 1
    self:Refresh(true)
end

function shopping_ui_window:ShowGoods(place, row)
    local item = WrapSys.GetItem(row.item_id)
    self.window:ShowCell(place:Find("cell"), row.item_id, 1)
    self.window:SetLabel(place:Find("title"), item and self.window:GetQualityColor(item.quality) .. item.name or "")
    return item
end

function shopping_ui_window:Refresh(fromTop)
    local window, row, detail = self.window, self.chosen, self.window:GetTrans("detail")
    self.list:InitItemCount(#self.goods, fromTop == true)
    detail:SetActive(row ~= nil)
    WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_RefreshMainUI, row and not Usual[row.coinid] and row.coinid or 0, nil)
    if row then
        local item = self:ShowGoods(detail, row)
        self.count = math.max(1, math.min(self.count, most(row)))
        window:SetLabel(detail:Find("describe"), item and window:AboutItem(item) or "")
        window:SetLabel(detail:Find("owned"), select(2, costume(row)) and text(HaveText) or text(OwnedText, window:CountOwned(row.item_id)))
        window:SetLabel(window:GetTrans("buyNum"), tostring(self.count))
        window:ShowCost(detail:Find("cost"), row.coinid, row:PriceOf(self.count))
        window:SetGray(detail:Find("btn_buy"), not select(2, note(row)))
    end
end

function shopping_ui_window.ShowRow(cell, index)
    local row = shown and shown.goods[index + 1]
    if row then
        shown.cells[cell] = row
        shown:ShowGoods(cell, row)
        cell:Find("chosen"):SetActive(row == shown.chosen)
        shown.window:SetSprite(cell:Find("coin"), WrapSys.GetItem(row.coinid).icon)
        shown.window:SetLabel(cell:Find("price"), tostring(row:PriceOf(1)))
        shown.window:SetLabel(cell:Find("note"), (note(row)))
    end
end

function shopping_ui_window:Buy()
    local row, count = self.chosen, self.count
    MallSys.Pay(self.window, row.coinid, row:PriceOf(count), function()
        if not self.isBuying then
            self.isBuying = true
            MallSys.Buy(row, count, function()
                self.isBuying = false
                refresh()
            end)
        end
    end)
end

function shopping_ui_window:Type(key)
    local digit, pad = tonumber(key:match("^(%d)_numBtn$")), self.window:GetTrans("Computer")
    if key == "buyNum" or key == "EnsureNum" then
        pad:SetActive(not pad.OwnActive)
        self.isFirstDigit = true
    elseif digit then
        self.count, self.isFirstDigit = (self.isFirstDigit and 0 or self.count * 10) + digit, false
    elseif key == "ReduceNum" then
        self.count = self.count // 10
    elseif key == "btn_max" then
        self.count = WrapSys.PackSys_GetSPItemCountByID(self.chosen.coinid) // math.max(self.chosen:PriceOf(1), 1)
    else
        self.count = self.count + (({ btn_plus = 1, btn_reduce = -1 })[key] or 0)
    end
    self:Refresh()
end

function shopping_ui_window:BaseHandleWidgetClick(button)
    local page = tonumber(button.Name:match("^page(%d)$"))
    if page then
        self:Turn(page)
    elseif self.cells[button] then
        self.chosen, self.count = self.cells[button], 1
        self.window:GetTrans("Computer"):SetActive(false)
        self:Refresh()
    elseif button.Name == "btn_buy" then
        self:Buy()
    elseif self.chosen then
        self:Type(button.Name)
    end
end

return shopping_ui_window
