-- Makes the window of a plan in stages. A stage is bought once; its goals are tasks, and pay one by one.

local ScriptWindow, Page = require("ScriptWindow"), {}

local Text, Menu, Stages, Cells, Diamonds = LevelPage.Text, 39, 3, 3, 100035
local BoughtState = 10000
local StageText, QuestionText, GoalsFirstText, WholeText, WholeHintText, LevelText = 4039074, 4039079, 4039080, 4039081, 4039082, 4039083

function Page:BasePreCreateWindow()
    self.window:RegisterModule(Menu, "offers", false)
end

function Page:Rows(stage)
    return WrapSys.InvestGetItemByParamLs(self.plan.type, stage)
end

function Page:StateOf(row)
    return WrapSys.InvestSys_GetTypeStageIdInvestInfo(row.ID.type, row.ID.stage, row.ID.index) or {}
end

-- It opens at the first stage that has something left to give.
function Page:Opened()
    WrapSys.HideRedpointSys_OpenNodeName(HideRedpointSysType.ST_INVEST, self.plan.dot)
    self.stage = 1
    while self.stage < Stages and self:StateOf(self:Rows(self.stage)[0]).is_pick_complete_reward do
        self.stage = self.stage + 1
    end
end

-- Why the stage can't be bought yet.
function Page:Obstacle()
    local level = WrapSys.ConstantsData_GetIntValue(self.plan.levelConstant)
    return WrapSys.CAccMgr_Level < level and Text(LevelText, level)
        or not WrapSys.InvestSys_isStageUnlock(self.plan.type, self.stage) and Text(GoalsFirstText, self.stage - 1)
end

function Page:ShowGoal(name, title, progress, rewards, canTake, isTaken)
    local window, goal = self.window, self.window:GetTrans(name)
    window:SetLabel(goal:Find("title"), title)
    window:SetLabel(goal:Find("progress"), progress)
    for i = 1, Cells do
        goal:Find("cell" .. i):SetActive(rewards[i] ~= nil)
        if rewards[i] then
            window:ShowCell(goal:Find("cell" .. i), rewards[i].id, rewards[i].count)
        end
    end
    goal:Find("btn_take"):SetActive(canTake and not isTaken)
    goal:Find("waiting"):SetActive(not canTake)
    goal:Find("taken"):SetActive(isTaken)
end

function Page:Refresh()
    local window, kind, rows = self.window, self.plan.type, self:Rows(self.stage)
    local isBought, obstacle, hasAll = WrapSys.InvestSys_isInvestBuyByStage(kind, self.stage), self:Obstacle(), true
    for stage = 1, Stages do
        local tab = window:GetTrans("stage" .. stage)
        window:SetLabel(tab:Find("label"), Text(StageText, stage))
        tab:Find("select"):SetActive(stage == self.stage)
        tab:Find("dot"):SetActive(WrapSys.InvestSys_TypeStageOpen(kind, stage))
    end
    window:SetActive("bought", isBought)
    window:SetActive("price", not isBought)
    window:SetActive("btn_buy", not isBought)
    window:ShowCost(window:GetTrans("price"), Diamonds, rows[0].cost)
    window:SetGray(window:GetTrans("btn_buy"), obstacle and true or false)
    self:Label("obstacle", not isBought and obstacle or "")
    for i, row in pairs(rows) do
        local task, status, isTaken = WrapSys.GetLocalTaskById(row.taskid), WrapSys.TaskSys_GetTaskById(row.taskid), self:StateOf(row).is_pick == true
        local done = isBought and status and math.max(math.min(status.m_progress, task.completeTimes), 0) or 0
        self:ShowGoal("goal" .. i + 1, task.taskName, done .. "/" .. task.completeTimes, LevelPage.Rewards(row.item, "num"), isTaken or done == task.completeTimes, isTaken)
        hasAll = hasAll and isTaken
    end
    self:ShowGoal("whole", Text(WholeText), Text(WholeHintText), { { id = rows[0].gift, count = 1 } }, hasAll, self:StateOf(rows[0]).is_pick_complete_reward == true)
end

function Page:Send(command, body, report)
    LuaNetWork.Send(command, "tarvo.CSPackageBody", body, nil, function(ok)
        if ok then
            report()
            WrapSys.InvestSys_RefreshRedPoint()
            self.refresh()
        end
    end)
end

function Page:Buy(kind, stage)
    self:Send(CS_CMD.CS_LOGIC_CMD_PVX_INVEST_REQ, { pvxInvestReq = { type = kind, stage = stage } }, function()
        WrapSys.InvestSys_SetInvestHasBuy(kind, stage, true)
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.Rechargesuccess_ui_window, true, BoughtState + 10 * kind + stage, "")
    end)
end

function Page:Click(name, button)
    local kind, stage = self.plan.type, self.stage
    if name:match("^stage%d$") then
        self.stage = tonumber(name:sub(-1))
        self:Refresh()
    elseif name == "btn_buy" then
        local cost = self:Rows(stage)[0].cost
        WrapSys.HandleErrorWindow_Ask(Text(QuestionText, stage, cost), function() self:Buy(kind, stage) end)
    elseif name == "btn_take" then
        local index = tonumber(button.Parent.Name:sub(-1))
        self:Send(CS_CMD.CS_LOGIC_CMD_PVX_INVEST_REWARD_PICK, { pvxInvestRewardPick = { type = kind, stage = stage, id = index or 0, is_pick_complete_reward = index == nil } }, function()
            if index then
                WrapSys.InvestSys_SetInvestHasPick(kind, stage, index, true)
            else
                WrapSys.InvestSys_SetTypeStageBanRewardPick(kind, stage, true)
            end
        end)
    end
end

return function(plan)
    local made = ScriptWindow.Class()
    for name, member in pairs(Page) do
        made[name] = member
    end
    made.plan, made.event = plan, EEventType.UI_Msg_RefreshMainUIRedPoint
    return made
end
