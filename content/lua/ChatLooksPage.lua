-- What the windows of bubbles and of fonts have in common: a card for each row of a table, with a sample and one button.

require("ScriptWindow")

ChatLooksPage = {}

local InUseText, UseText = 4034040, 4034041

-- An answer needs no handling: the news that follows it refreshes the window.
function ChatLooksPage.Done() end

-- "describe" fills a card and gives the button's text and what it does; nothing for a look that is out of reach.
function ChatLooksPage.Class(table, current, describe)
    local made = ScriptWindow.Class()
    made.event = EEventType.RefreshBubbleUIWindow

    function made:Refresh()
        local count = 0
        self.actions = {}
        for _, row in pairs(WrapSys.TableLoader_GetTable("tarvo_resource." .. table)) do
            count = count + 1
            local card = self.window:GetTrans("card" .. count)
            local text, action = describe(self.window, card, row)
            if row.ID == current() then
                text, action = InUseText, nil
            end
            card:Find("select"):SetActive(row.ID == current())
            self.window:SetLabel(card:Find("btn_use/label"), WrapSys.TextData_GetText(text or UseText))
            self.window:SetGray(card:Find("btn_use"), action == nil, true)
            self.actions[card.Name] = action
        end
    end

    function made:Click(name, button)
        local action = name == "btn_use" and self.actions[button.Parent.Name]
        if action then
            action()
        end
    end

    return made
end

return ChatLooksPage
