-- A box asks for its key. It is opened with a list: its title, the key, how many it takes, and what opens it.

UseKey_ui_window = class()

local HasText, LacksText = 4021503, 4021504

function UseKey_ui_window:Construct(window)
    self.window = window
end

function UseKey_ui_window:InitParam(list)
    if list then
        self.title, self.key, self.count, self.open = list[0], list[1], list[2], list[3]
    end
end

function UseKey_ui_window:BaseInitWindow(open, state)
    local window = self.window
    window:BaseIniwWindow(open, state)
    if open then
        local owned = WrapSys.GetItemNumInPack(self.key)
        window:SetLabel(window:GetTrans("title"), self.title)
        window:ShowCell(window:GetTrans("key"), self.key, self.count)
        window:SetLabel(window:GetTrans("text"), WrapSys.TextData_GetText(owned >= self.count and HasText or LacksText, { tostring(owned) }))
        window:SetGray(window:GetTrans("btn_open"), owned < self.count)
    end
end

function UseKey_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_open" then
        self.window:HandleClickBtnClose()
        self.open:Invoke()
    end
end

return UseKey_ui_window
