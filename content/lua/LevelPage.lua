-- A page of the adventures: levels in a list at the left, and the chosen one at the right. A level is a table of
-- name, note, icon, about, power, stars (a number), goals ({ text, isMet }), rewards ({ id, count }), stamina, locked (why), isWon, go (a function)
-- and verb (for its button).

LevelPage = {}

local Goals, Cells, Stamina, PowerText, GoText = 3, 5, 100010, 4018510, 4018500

-- The page that is open.
local shown

function LevelPage.Text(id, ...)
    local words = {}
    for i, word in ipairs({ ... }) do
        words[i] = tostring(word)
    end
    return WrapSys.TextData_GetText(id, words)
end

-- The rows of a table, in their order.
function LevelPage.Rows(name)
    local rows = {}
    for _, row in pairs(WrapSys.TableLoader_GetTable("tarvo_resource." .. name) or {}) do
        rows[#rows + 1] = row
    end
    table.sort(rows, function(a, b) return a.ID < b.ID end)
    return rows
end

-- The lines of a table with the experience that this hero gets for them, or its gold.
function LevelPage.Rewards(lines, count)
    local rewards = {}
    for _, line in pairs(lines) do
        local paid = WrapSys.ServerLevelBreakthroughSys_AsPaid(line.id, line[count])
        rewards[#rewards + 1] = { id = paid.m_id, count = paid.m_num }
    end
    return rewards
end

-- Fills the cells "cell1" and so on of a node, and hides the rest.
function LevelPage.ShowRewards(window, place, rewards, cells)
    for i = 1, cells do
        local cell = place:Find("cell" .. i)
        cell:SetActive(rewards[i] ~= nil)
        if rewards[i] then
            window:ShowCell(cell, rewards[i].id, rewards[i].count)
        end
    end
    window:RepositionGrid(place, true)
end

function LevelPage.ShowGoals(window, goals)
    for i = 1, Goals do
        local row, goal = window:GetTrans("goal" .. i), goals and goals[i]
        row:SetActive(goal ~= nil)
        if goal then
            window:SetSprite(row:Find("mark"), goal.isMet and "star" or "star_empty")
            window:SetLabel(row:Find("label"), goal.text)
        end
    end
end

-- The class of such a window. The client finds only the hooks that a class has itself, so it gets copies.
function LevelPage.Class()
    local made = class()
    for name, member in pairs(LevelPage) do
        made[name] = member
    end
    return made
end

function LevelPage:Construct(window)
    self.window = window
end

function LevelPage:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

-- A page says by Ask(state, show) which levels it has.
function LevelPage:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    self.asked = {}
    if not open then
        return
    end
    shown, self.state = self, state
    self:Show({})
    LevelPage.Refresh()
end

function LevelPage.Refresh()
    local self, asked = shown, shown.asked
    self:Ask(self.state, function(levels)
        if self.asked == asked and not WrapSys.IsNil(self.window) then
            self:Show(levels)
        end
    end)
end

function LevelPage:Show(levels)
    if not self.list then
        local node = self.window:GetTrans("list")
        self.list = node:Add("TarvoLimitScrollView")
        self.list:InitForLua(node, self.window:GetTrans("row"), nil, nil, 1, false)
        self.list:SetInitItemCallLua("LevelPage.ShowRow")
    end
    self.levels, self.rows, self.chosen = levels, {}, levels[1]
    local place = 1
    for i, level in ipairs(levels) do
        if not level.locked then
            self.chosen, place = level, i
        end
    end
    self.list:InitItemCount(#levels)
    if place > 5 then
        self.list:OnCenterOnIndex(place - 1, true)
    end
    self:ShowChosen()
end

function LevelPage.ShowRow(row, index)
    local level = shown and shown.levels[index + 1]
    if not level then
        return
    end
    local window = shown.window
    shown.rows[row] = level
    window:SetSprite(row:Find("paper"), level == shown.chosen and "row_selected" or "row")
    window:SetSprite(row:Find("icon"), level.locked and "lock" or level.icon)
    window:SetLabel(row:Find("name"), (level.locked and "[8a7a66]" or "") .. level.name)
    window:SetLabel(row:Find("note"), level.note)
    row:Find("won"):SetActive(level.isWon == true)
    for i = 1, Goals do
        row:Find("star" .. i):SetActive(level.stars ~= nil)
        window:SetSprite(row:Find("star" .. i), i <= (level.stars or 0) and "star" or "star_empty")
    end
end

function LevelPage:ShowChosen()
    local window, level = self.window, self.chosen
    window:SetActive("detail", level ~= nil)
    if not level then
        return
    end
    local isStrong = WrapSys.CombatValue_GetNetCombat() >= level.power
    window:SetLabel(window:GetTrans("level_name"), level.name)
    window:SetLabel(window:GetTrans("about"), level.about)
    window:SetLabel(window:GetTrans("power"), level.power > 0 and LevelPage.Text(PowerText, (isStrong and "[8fe07a]" or "[ff7a60]") .. level.power) or "")
    window:SetLabel(window:GetTrans("locked"), level.locked or "")
    LevelPage.ShowGoals(window, level.goals)
    LevelPage.ShowRewards(window, window:GetTrans("rewards"), level.rewards, Cells)
    window:SetActive("btn_go", not level.locked)
    window:SetLabel(window:GetTrans("btn_go"):Find("label"), level.verb or LevelPage.Text(GoText))
    window:SetActive("stamina", not level.locked and (level.stamina or 0) > 0)
    window:ShowCost(window:GetTrans("stamina"), Stamina, level.stamina or 0)
end

function LevelPage:BaseHandleWidgetClick(button)
    if button.Name == "btn_go" then
        self.chosen.go()
    elseif self.rows[button] then
        self.chosen = self.rows[button]
        for row, level in pairs(self.rows) do
            self.window:SetSprite(row:Find("paper"), level == self.chosen and "row_selected" or "row")
        end
        self:ShowChosen()
    end
end

return LevelPage
