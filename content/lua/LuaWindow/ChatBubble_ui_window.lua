-- The frames in which the player's lines can stand.

require("ChatLooksPage")

local Owned, InUse, Ready, Day = 0, 1, 2, 86400
local UseText, UnlockText, DaysText, YoursText = 4034041, 4034042, 4034043, 4034044

local function Terms(row, state)
    if state ~= Owned and state ~= InUse then
        return row.requirement
    end
    local ends = WrapSys.CChatSys_GetBubbleEndTime(row.ID)
    if ends == 0 then
        return WrapSys.TextData_GetText(YoursText)
    end
    return (WrapSys.TextData_GetText(DaysText):gsub("#STR0#", math.max(math.ceil((ends - WrapSys.TimerSys_GetCurrentDateTime()) / Day), 0)))
end

ChatBubble_ui_window = ChatLooksPage.Class("ResChatBubbleList", WrapSys.CChatSys_GetCurrBubbleId, function(window, card, row)
    local state = WrapSys.CChatSys_GetBubbleState(row.ID)
    window:SetLabel(card:Find("name"), row.name)
    window:SetLabel(card:Find("terms"), Terms(row, state))
    window:SetLabel(card:Find("sample"), "[" .. row.usedcolor .. "]" .. row.textexample)
    window:LoadUISprite(card:Find("bubble"), row.icon)
    if state == Owned then
        return UseText, function() WrapSys.CChatSys_ReqSetBubble(row.ID, ChatLooksPage.Done) end
    end
    return UnlockText, state == Ready and function() WrapSys.CChatSys_ReqActiveBubble(row.ID, ChatLooksPage.Done) end or nil
end)

return ChatBubble_ui_window
