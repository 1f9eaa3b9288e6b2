-- The colours in which the player's lines can be written.

require("ChatLooksPage")

local UseText, YoursText, PatronText = 4034041, 4034044, 2305

FontEffect_ui_window = ChatLooksPage.Class("ResChatFontList", WrapSys.CChatSys_GetCurrFontId, function(window, card, row)
    local isOwned = WrapSys.CChatSys_CheckFontIsActived(row.ID)
    window:SetLabel(card:Find("name"), row.text)
    window:SetLabel(card:Find("terms"), (WrapSys.TextData_GetText(isOwned and YoursText or PatronText):gsub("#STR0#", row.VIP)))
    window:AddColorChangeBySplit(card:Find("sample"), row.interval, row.colorCode)
    return UseText, isOwned and function() WrapSys.CChatSys_ReqSetFont(row.ID, ChatLooksPage.Done) end or nil
end)

return FontEffect_ui_window
