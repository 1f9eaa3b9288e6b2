-- The spirit of each of the seal's stages: four attributes, which can be rolled anew and locked.

yuxi_xilian_ui_window = require("ScriptWindow").Class()

local Text, Coin, Price, Stages, Lines = LevelPage.Text, 100001, 10, 3, 4
local Better, Worse = "2f7d4f", "7a2018"
local RollQuestion, DropQuestion, TakeQuestion = 4040080, 4040081, 4040082
local AttributeTexts = { 2619011, 2619010, 2619012, 2619013, 2619015, 2619016, 2619014 }

local function Spirit(stage)
    local spirits = WrapSys.DailySys_GetJingpoInfo()
    return stage <= #spirits and spirits[stage - 1].shuxing or nil
end

local function Power(lines)
    local power = 0
    for _, line in pairs(lines) do
        power = power + line.fight
    end
    return power
end

-- The power that the last roll would bring; none when nothing waits to be taken. It may be of another stage.
local function Gain()
    local rolled = WrapSys.DailySys_GetNewJingpoInfo()
    return rolled and Power(rolled.new_list) - Power(Spirit(rolled.new_list[0].adv)) or 0
end

function yuxi_xilian_ui_window:Opened()
    self.stage = self.stage or 1
end

function yuxi_xilian_ui_window:ShowLines(name, lines, title)
    local window, board = self.window, self.window:GetTrans(name)
    for i = 1, Lines do
        local row, line = board:Find("line" .. i), lines and lines[i - 1]
        row:SetActive(line ~= nil)
        if line then
            window:SetLabel(row:Find("what"), Text(AttributeTexts[line.shuxing_id]))
            window:SetLabel(row:Find("amount"), "+" .. math.floor(line.shuxing_num))
        end
    end
    window:SetLabel(board:Find("head"), lines and Text(title, Power(lines)) or "")
end

function yuxi_xilian_ui_window:Refresh()
    local window, seal, spirit, rolled = self.window, WrapSys.DailySys_GetYuxiInfo(), Spirit(self.stage), WrapSys.DailySys_GetNewJingpoInfo()
    local canWake = not spirit and seal ~= nil and self.stage <= seal.yuxiRisings and self.stage == #WrapSys.DailySys_GetJingpoInfo() + 1
    rolled = spirit and rolled and rolled.new_list[0].adv == self.stage and rolled.new_list or nil
    WrapSys.DailySys_SetJingpoSelectAdv(self.stage)
    for i = 1, Stages do
        self:Choose("stage" .. i, i == self.stage)
    end
    local isShown = { now = spirit, rolled = spirit, cost = spirit, btn_roll = spirit, btn_keep = rolled, btn_drop = rolled, hint = not rolled, btn_wake = canWake }
    for _, name in ipairs({ "now", "rolled", "cost", "btn_roll", "btn_keep", "btn_drop", "hint", "btn_wake" }) do
        window:SetActive(name, isShown[name] and true or false)
    end
    self:Label("owned", spirit and Text(4039068, WrapSys.PackSys_GetSPItemCountByID(Coin)) or "")
    self:Label("asleep", spirit and "" or Text(canWake and 4040061 or 4040062, self.stage))
    if spirit then
        local locks = 0
        self:ShowLines("now", spirit, 4040063)
        self:ShowLines("rolled", rolled, 4040064)
        WrapSys.SetLabelColorByStr(window:GetTrans("rolled"):Find("head"), Gain() > 0 and Better or Worse)
        for i, line in pairs(spirit) do
            locks = locks + (line.lock and 1 or 0)
            window:SetSprite(window:GetTrans("now"):Find("line" .. i + 1):Find("lock"), line.lock and "lock" or "check_box")
        end
        window:ShowCost(window:GetTrans("cost"), Coin, Price * (1 + locks))
        window:SetGray(window:GetTrans("btn_roll"), locks == Lines)
    end
end

function yuxi_xilian_ui_window:Click(name, button, isSure)
    local gain = Gain()
    local question = gain > 0 and ({ btn_roll = RollQuestion, btn_drop = DropQuestion })[name] or gain < 0 and name == "btn_keep" and TakeQuestion
    if question and not isSure then
        return WrapSys.HandleErrorWindow_Ask(Text(question), function() self:Click(name, button, true) end)
    end
    local request = ({ btn_wake = "OpenJingpo", btn_roll = "XilianJingpo", btn_keep = "SaveJingpo", btn_drop = "AbandonSaveJingpo" })[name]
    if request then
        WrapSys["DailySys_" .. request](self.refresh)
    elseif name == "lock" then
        local number = tonumber(button.Parent.Name:sub(-1))
        WrapSys.DailySys_SetJingpoLockReq(number, not Spirit(self.stage)[number - 1].lock)
        WrapSys.DailySys_LockOrUnlockJingpo(self.refresh)
    elseif name:match("^stage%d$") then
        self.stage = tonumber(name:sub(-1))
        self:Refresh()
    end
end

return yuxi_xilian_ui_window
