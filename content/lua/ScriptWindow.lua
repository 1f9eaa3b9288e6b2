-- What small windows have in common. One says by Opened(state) what it starts with, by Refresh() what it shows, and by Click(name, button) what it does.

require("LevelPage")

ScriptWindow = {}

-- The client finds only the hooks that a class has itself, so it gets copies.
function ScriptWindow.Class()
    local made = class()
    for name, member in pairs(ScriptWindow) do
        made[name] = member
    end
    return made
end

function ScriptWindow:Construct(window)
    self.window, self.rows, self.heard = window, {}, {}
    self.refresh = function()
        if self.isOpen and not WrapSys.IsNil(window) then
            self:Refresh()
        end
    end
end

-- While it is open, its event, or each of its events, refreshes it.
function ScriptWindow:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    self.isOpen = open
    for _, event in ipairs(type(self.event) == "table" and self.event or { self.event }) do
        LuaEvent.Remove(event, self.refresh)
        if open then
            LuaEvent.Add(event, self.refresh)
        end
    end
    for event, handler in pairs(self.heard) do
        LuaEvent.Remove(event, handler)
    end
    self.heard = {}
    if open then
        self:Opened(state)
        self.refresh()
    end
end

-- Calls a function with the parameters of an event, until the window closes.
function ScriptWindow:Hear(event, handler)
    self.heard[event] = function(p1, p2)
        if self.isOpen and not WrapSys.IsNil(self.window) then
            handler(p1, p2)
        end
    end
    LuaEvent.Add(event, self.heard[event])
end

-- Another window has closed, and what was done there may show here.
function ScriptWindow:OnFocus()
    self.refresh()
end

function ScriptWindow:BaseHandleWidgetClick(button)
    self:Click(button.Name, button)
end

-- Refreshes it every so many seconds, while it is open.
function ScriptWindow:Repeat(seconds)
    local turn = {}
    self.turn = turn
    local function Next()
        if self.turn == turn and self.isOpen and not WrapSys.IsNil(self.window) then
            WrapSys.TimerSys_AddTimerEventFireAfter(Next, seconds)
            self:Refresh()
        end
    end
    WrapSys.TimerSys_AddTimerEventFireAfter(Next, seconds)
end

function ScriptWindow:Close()
    self.window:InitWindow(false, 0)
end

function ScriptWindow:Opened() end

function ScriptWindow:Click() end

function ScriptWindow:Label(name, text)
    self.window:SetLabel(self.window:GetTrans(name), tostring(text))
end

-- A time as minutes and seconds; never below none.
function ScriptWindow.Clock(seconds)
    seconds = math.max(math.floor(seconds), 0)
    return string.format("%d:%02d", seconds // 60, seconds % 60)
end

function ScriptWindow:Choose(tab, isChosen)
    self.window:GetTrans(tab):Find("select"):SetActive(isChosen)
    self.window:GetTrans(tab):Find("unSelect"):SetActive(not isChosen)
end

-- Shows copies of "row" in "list"; the named function fills each.
function ScriptWindow:List(count, filler)
    if not self.list then
        local node = self.window:GetTrans("list")
        self.list = node:Add("TarvoLimitScrollView")
        self.list:InitForLua(node, self.window:GetTrans("row"), nil, nil, 1, false)
        self.list:SetInitItemCallLua(filler)
    end
    self.list:InitItemCount(count)
end

return ScriptWindow
