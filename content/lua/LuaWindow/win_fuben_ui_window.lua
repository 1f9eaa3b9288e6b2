-- A level is won. It may be opened with the server's answer, for the stars; InitConfig follows.

require("LevelPage")

win_fuben_ui_window = class()

local Cells, Seconds, Experience, Gold, LeaveText = 8, 20, 100040, 100000, 4018520

local shown

-- There may be more prizes than cells: experience and gold go first, then the best.
local function sort(rewards)
    local worth, place = {}, {}
    for i, reward in ipairs(rewards) do
        local item = reward.id ~= Experience and reward.id ~= Gold and WrapSys.GetItem(reward.id)
        worth[reward], place[reward] = item and item.quality or math.huge, i
    end
    table.sort(rewards, function(a, b)
        return worth[a] > worth[b] or worth[a] == worth[b] and place[a] < place[b]
    end)
end

function win_fuben_ui_window:Construct(window)
    self.window = window
end

function win_fuben_ui_window:InitParam(answer)
    self.answer = answer
end

function win_fuben_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    shown, self.leave = open and self or nil, nil
    if open then
        WrapSys.AudioSys_StopMusic()
        WrapSys.AudioSys_PlayEffect("Music/music_victory")
    end
end

function win_fuben_ui_window.InitConfig(items, leave, _, _, title, name)
    local self, rewards, goals, stars = shown, {}, {}, 0
    if not self then
        return
    end
    local window, answer = self.window, self.answer
    if answer then
        local conditions = WrapSys.TableLoader_GetEntry("tarvo_resource.ResMapList", answer.mapID).condition
        rewards[1] = answer.exp > 0 and { id = Experience, count = answer.exp } or nil
        items = answer.mapDropItem
        for i, star in pairs(answer.starCond) do
            goals[i + 1], stars = { text = conditions[i].information, isMet = star.curr == 1 }, stars + star.curr
        end
    end
    local function add(item)
        for _, known in ipairs(rewards) do
            if known.id == item.id then
                known.count = known.count + item.num
                return
            end
        end
        rewards[#rewards + 1] = { id = item.id, count = item.num }
    end
    for _, item in pairs(items) do
        add(item)
    end
    for _, star in pairs(answer and answer.starCond or {}) do
        if star.items then
            add(star.items)
        end
    end
    sort(rewards)
    for i = 1, 3 do
        window:SetSprite(window:GetTrans("star" .. i), (i <= stars or #goals == 0) and "star" or "star_empty")
    end
    window:SetLabel(window:GetTrans("title"), title)
    window:SetLabel(window:GetTrans("level_name"), name)
    window:GetTrans("level_name").LocalPosition = { 0, #goals == 0 and 40 or 108, 0 }
    window:SetActive("nothing", #rewards == 0)
    LevelPage.ShowGoals(window, goals)
    LevelPage.ShowRewards(window, window:GetTrans("rewards"), rewards, Cells)
    self.leave, self.seconds = leave, Seconds + 1
    self:UpdatePerSecond()
end

function win_fuben_ui_window:UpdatePerSecond()
    if self.leave and self.seconds > 0 then
        self.seconds = self.seconds - 1
        self.window:SetLabel(self.window:GetTrans("btn_fuben_OK"):Find("label"), LevelPage.Text(LeaveText, self.seconds))
        if self.seconds == 0 then
            self.leave:Invoke()
        end
    end
end

function win_fuben_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_fuben_OK" and self.leave then
        self.leave:Invoke()
    end
end

return win_fuben_ui_window
