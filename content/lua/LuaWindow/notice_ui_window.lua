-- Invitations and announcements that wait for an answer.

notice_ui_window = class()

local Actions = { btn_accept = 1, btn_reject = 2 }
local Clear = 3
local AcceptText, GoText, RejectText, ClearText = 8020570, 4010002, 8020571, 2610920

-- The window while it is open.
local shown

local function refresh()
    shown:Refresh()
end

function notice_ui_window:Construct(window)
    self.window = window
end

function notice_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    shown = open and self or nil
    LuaEvent.Remove(EEventType.UI_Msg_refreshWindow, refresh)
    if not open then
        return
    end
    LuaEvent.Add(EEventType.UI_Msg_refreshWindow, refresh)
    if not self.list then
        local node = self.window:GetTrans("list")
        self.list = node:Add("TarvoLimitScrollView")
        self.list:InitForLua(node, self.window:GetTrans("row"), nil, nil, 1, false)
        self.list:SetInitItemCallLua("notice_ui_window.ShowRow")
    end
    self:Refresh()
end

function notice_ui_window:Refresh()
    self.notices, self.rows = {}, {}
    for _, group in pairs(WrapSys.NoticeSys_GetNoticeList()) do
        for _, item in pairs(group.itemList) do
            table.insert(self.notices, { group = group, item = item })
        end
    end
    -- The latest is why the window is open.
    table.sort(self.notices, function(one, other) return one.item.seq > other.item.seq end)
    self.window:SetActive("empty", #self.notices == 0)
    self.window:SetActive("btn_clear", #self.notices > 0)
    self.list:InitItemCount(#self.notices)
end

function notice_ui_window.ShowRow(row, index)
    local notice = shown and shown.notices[index + 1]
    if not notice then
        return
    end
    local window, group = shown.window, notice.group
    shown.rows[row] = notice
    window:SetLabel(row:Find("subject"), notice.item.title)
    window:SetLabel(row:Find("time"), notice.item.time)
    window:SetLabel(row:Find("msg"), notice.item.msg)
    -- What nobody can refuse is no question, but news: one goes there, or clears it away.
    local isNews = group.rejectCB == nil
    local function caption(own, usual, forNews)
        local text = WrapSys.TextData_GetText(usual)
        if own ~= "" and own ~= text then
            return own
        end
        return isNews and WrapSys.TextData_GetText(forNews) or text
    end
    window:SetLabel(row:Find("btn_accept"), caption(group.acceptBtnStr, AcceptText, GoText))
    window:SetLabel(row:Find("btn_reject"), caption(group.rejectBtnStr, RejectText, ClearText))
end

function notice_ui_window:BaseHandleWidgetClick(button)
    local notice = Actions[button.Name] and self.rows[button.Parent]
    if notice then
        -- Its place may have changed since the row was filled.
        for place, item in pairs(notice.group.itemList) do
            if item.seq == notice.item.seq then
                WrapSys.NoticeSys_CallCBByType(notice.group.type, place, Actions[button.Name])
                return
            end
        end
    elseif button.Name == "btn_clear" then
        for _, group in pairs(WrapSys.NoticeSys_GetNoticeList()) do
            WrapSys.NoticeSys_CallCBByType(group.type, 0, Clear)
        end
    end
end

return notice_ui_window
