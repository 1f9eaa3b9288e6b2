-- The week card: seven vouchers begin it; then each day has a gift and three offers.

vip_weekcard_ui_window = class()

local Voucher, Vouchers, Gift, Gifts, Offers = 60036, 7, 439301, 4, 3
local VouchersText, DayText = 4039071, 4039072

-- The item, its row in the shop and its price here.
local function offerAt(index)
    local store = WrapSys.VipSys_GetWeekCardMallInfo()
    local offer = store and index < #store.mall and store.mall[index]
    local row = offer and MallSys.RowOf(offer.id)
    return row and offer, row, row and row:PriceOf(offer.num) // 2
end

function vip_weekcard_ui_window:Construct(window)
    self.window = window
    self.refresh = function() self:Refresh() end
end

function vip_weekcard_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.ChargeScrollModule, "offers", false)
end

function vip_weekcard_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    self.isOpen = open
    LuaEvent.Remove(EEventType.RefreshWeekCardWindow, self.refresh)
    if open then
        LuaEvent.Add(EEventType.RefreshWeekCardWindow, self.refresh)
        self:Refresh()
    end
end

function vip_weekcard_ui_window:Refresh()
    if not self.isOpen then
        return
    end
    local window, card, gift = self.window, WrapSys.VipSys_GetWeekCardInfo(), WrapSys.PackSys_GetItemPackage(Gift).item
    window:SetActive("btn_begin", card == nil)
    window:SetActive("closed", card == nil)
    window:SetActive("btn_take", card ~= nil)
    window:SetGray(window:GetTrans("btn_take"), card ~= nil and card.day_rewards ~= 0)
    window:SetLabel(window:GetTrans("state"), WrapSys.TextData_GetText(card and DayText or VouchersText, { tostring(card and card.day or WrapSys.PackSys_GetSPItemCountByID(Voucher)) }))
    for i = 0, Gifts - 1 do
        window:ShowCell(window:GetTrans("gift" .. i + 1), i < #gift and gift[i].id or 0, i < #gift and gift[i].num or 0)
    end
    for i = 0, Offers - 1 do
        local place, offer, row, price = window:GetTrans("offer" .. i + 1), offerAt(i)
        place:SetActive(offer and true or false)
        if offer then
            window:ShowCell(place:Find("cell"), offer.id, offer.num)
            window:SetLabel(place:Find("title"), WrapSys.GetItem(offer.id).name)
            window:ShowCost(place:Find("cost"), row.coinid, price)
            window:SetGray(place:Find("btn_offer"), WrapSys.VipSys_CheckWeekMallBuy(i))
        end
    end
end

function vip_weekcard_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_begin" and WrapSys.PackSys_GetSPItemCountByID(Voucher) < Vouchers then
        WrapSys.TarvoWindowMgr_SetWindowStatusForLuaFromName("shopping_ui_window", true, Voucher * 100, "shopping_ui_window")
    elseif button.Name == "btn_begin" then
        WrapSys.VipSys_ActiveWeekCard(register_func(self.refresh))
    elseif button.Name == "btn_take" then
        WrapSys.VipSys_PickWeekCardReward(register_func(self.refresh))
    elseif button.Name == "btn_offer" then
        local index = tonumber(button.Parent.Name:sub(-1)) - 1
        local offer, row, price = offerAt(index)
        MallSys.Pay(self.window, row.coinid, price, function()
            WrapSys.VipSys_BuyWeekCardMall(row.ID, offer.num, index, register_func(self.refresh))
        end)
    end
end

return vip_weekcard_ui_window
