-- A general's leap, and giving it up.

require("GeneralPage")

card_quaLeap_ui_window = class(GeneralPage)

local REBORN, POWER, CONDITION, CHANCE, GIVE_UP, MISSED, TOO_WEAK = 6114050, 4025054, 4025045, 4025039, 4025047, 4025048, 6112102
local LEAPT = 1

function card_quaLeap_ui_window:InitParam(card)
    self.card = card or self.card
end

function card_quaLeap_ui_window:Show()
    local card, terms = self.card, self.window:GetTrans("terms")
    local row, lines = card.Leap or card.NextLeap, {}
    self.window:InitCardModel(self.window:GetTrans("card3dview"), WrapSys.SimulationCardLeapForModleShow(card))
    self:Write(self.window:GetTrans("stage"), "name", WrapSys.TextData_GetText(REBORN, { card.mResCardState.name }))
    self:Write(terms, "power", WrapSys.TextData_GetText(POWER) .. " +" .. row.score)
    for _, gain in pairs(row.Attributes) do
        table.insert(lines, self.Property(gain.type, gain.value))
    end
    self:WriteLines(terms, lines, 4)
    self:Switch(terms, "before", card.m_leapTime_Suc == 0)
    self:Switch(terms, "leapt", card.m_leapTime_Suc > 0)
    local level = card.card_rune_resonance_level
    self:Write(terms, "condition", (level < row.condition and "[f82b2b]" or "") .. WrapSys.TextData_GetText(CONDITION, { tostring(row.condition), tostring(level) }))
    self:Write(terms, "chance", WrapSys.TextData_GetText(CHANCE, { tostring(row.showsuccess // 10) }))
    self:ShowCosts(terms, row.cost)
end

function card_quaLeap_ui_window:Changed(id)
    WrapSys.EventSys_AddEvent(EEventType.CardQuaLeap_StateChange, id, nil)
    if self.open then
        self:Show()
    end
end

function card_quaLeap_ui_window:Leap()
    local row = self.card.NextLeap
    if self.card.card_rune_resonance_level < row.condition then
        self.Tell(TOO_WEAK)
    elseif self:CanPay(row.cost) then
        WrapSys.CCardSys_SendCardQuaLeapReq(self.card, function(answer)
            self:Changed(answer.card_id)
            if answer.result == LEAPT then
                WrapSys.PushCardToPoolByQuaLeap(answer.card_id)
                WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.cardGet_ui_window, true, 0, "")
            else
                self.Tell(MISSED)
                WrapSys.AddTimerEVentByLeftTime(0.8, function() WrapSys.CardQuaLeap_ReleaseItemsDelayShow() end)
            end
        end)
    end
end

function card_quaLeap_ui_window:BaseHandleWidgetClick(button)
    local card = self.card
    if button.Name == "btn_leap" then
        self:Leap()
    elseif button.Name == "btn_abandon" then
        WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(GIVE_UP), function()
            WrapSys.CCardSys_SSendAbandonQuaLeapReq(card, function() self:Changed(card.m_id) end)
        end)
    end
end

return card_quaLeap_ui_window
