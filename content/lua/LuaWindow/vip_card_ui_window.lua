-- The king's card and the month card: buy them, and take what they pay today.

vip_card_ui_window = class()

local RenewedBelowDays, ForGoodText = 4, 2845

local function productOf(card)
    return card.Name == "king" and WrapSys.VipSys_VipCardID or WrapSys.VipSys_MonthCardID
end

function vip_card_ui_window:Construct(window)
    self.window = window
    self.refresh = function() self:Refresh() end
end

function vip_card_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.ChargeScrollModule, "offers", false)
end

function vip_card_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    self.isOpen = open
    LuaEvent.Remove(EEventType.ChargeSuccess, self.refresh)
    LuaEvent.Remove(EEventType.SysResetEvt5AM, self.refresh)
    if open then
        LuaEvent.Add(EEventType.ChargeSuccess, self.refresh)
        LuaEvent.Add(EEventType.SysResetEvt5AM, self.refresh)
        self:Refresh()
    end
end

function vip_card_ui_window:Refresh()
    local window, days = self.window, WrapSys.VipSys_GetYueKaState()
    for _, name in ipairs(self.isOpen and { "king", "month" } or {}) do
        local card = window:GetTrans(name)
        local id = productOf(card)
        local product, isHeld, canTake = WrapSys.CIAPSys_GetDiamondInfoByID(id), CardsSys.IsHeld(id), CardsSys.CanTake(id)
        local isForSale = not isHeld or (name == "month" and days < RenewedBelowDays and not canTake)
        card:Find("btn_buy"):SetActive(isForSale)
        card:Find("btn_take"):SetActive(not isForSale)
        window:SetGray(card:Find("btn_take"), not canTake)
        window:SetLabel(card:Find("name"), product.name)
        window:SetLabel(card:Find("describe"), product.Describe)
        window:SetLabel(card:Find("btn_buy"), WrapSys.TextData_GetText(EnumText.ET_DiamondBuy, { WrapSys.CIAPSys_FixShowRMB(product.RMB) }))
        window:SetLabel(card:Find("state"), isHeld and WrapSys.TextData_GetText(name == "king" and ForGoodText or EnumText.ET_YueKaLeftDays, { tostring(days) }) or "")
    end
end

function vip_card_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_buy" then
        WrapSys.CIAPSys_CheckBuyIAP(productOf(button.Parent), 0)
    elseif button.Name == "btn_take" then
        CardsSys.Take(productOf(button.Parent), self.refresh)
    end
end

return vip_card_ui_window
