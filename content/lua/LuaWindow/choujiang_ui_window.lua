-- The wheel of prizes. The server has drawn and paid already; the hand only finds the place. It is opened with the task that earned the
-- spin, or 0; the tasks go on afterwards. In state 1 it spins by itself after a while.

choujiang_ui_window = class()

local Cells, Radius, Turns, Seconds, Patience = 10, 192, 5, 3.5, 5
local SpinText, WonText, OkText = 4021531, 4021532, 301634

local shown

function choujiang_ui_window:Construct(window)
    self.window, self.task = window, 0
end

function choujiang_ui_window:InitParam(task)
    self.task = task or self.task
end

function choujiang_ui_window:BaseInitWindow(open, state)
    local wasOpen = shown == self
    self.window:BaseIniwWindow(open, state)
    shown, self.time = open and self or nil, WrapSys.GameRoot_GameTime
    if open then
        self.spinsAlone, self.won, self.spun, self.waited, self.isOver, self.isTold = state == 1, WrapSys.TaskSys_GetSCWheelReward(), nil, 0, false, false
        self:ShowPrizes(WrapSys.TaskSys_GetWheelReward())
    elseif wasOpen then
        self:Tell()
        if self.task > 0 and state >= 0 then
            WrapSys.TaskSys_RunTaskAfterWheelReward(self.task)
        end
    end
end

function choujiang_ui_window:ShowPrizes(wheel)
    local window, prizes = self.window, {}
    self.place = nil
    for _, prize in pairs(wheel and wheel.reward.items or {}) do
        if #prizes < Cells then
            prizes[#prizes + 1] = prize
            self.place = prize.id == self.won.item_id and prize.num == self.won.item_num and #prizes or self.place
        end
    end
    if not self.place then
        self.place = math.min(#prizes + 1, Cells)
        prizes[self.place] = { id = self.won.item_id, num = self.won.item_num }
    end
    self.angle = 360 * (Turns + (self.place - 1) / #prizes)
    for i = 1, Cells do
        local cell, angle = window:GetTrans("prize" .. i), 2 * math.pi * (i - 1) / #prizes
        window:SetActive(cell, prizes[i] ~= nil)
        if prizes[i] then
            cell.LocalPosition = { Radius * math.sin(angle), Radius * math.cos(angle), 0 }
            window:ShowCell(cell, prizes[i].id, prizes[i].num)
            window:SetActive(window:GetTrans(cell, "select"), false)
        end
    end
    window:GetTrans("hand").LocalAngles = { 0, 0, 0 }
    window:SetLabel(window:GetTrans("btn_spin", "label"), WrapSys.TextData_GetText(SpinText))
    window:SetLabel(window:GetTrans("result"), "")
end

-- The chat writes down what was won, also when the player doesn't wait for the hand.
function choujiang_ui_window:Tell()
    if not self.isTold then
        self.isTold = true
        WrapSys.EventSys_AddEventNow(EEventType.WheelRewardStorage, false, nil)
    end
end

function choujiang_ui_window:Stop()
    local window = self.window
    local name = WrapSys.TableLoader_GetEntry("tarvo_resource.ResItemsList", self.won.item_id).name
    self.isOver, self.waited = true, 0
    self:Tell()
    window:SetActive(window:GetTrans(window:GetTrans("prize" .. self.place), "select"), true)
    window:SetLabel(window:GetTrans("result"), WrapSys.TextData_GetText(WonText, { name, tostring(self.won.item_num) }))
    window:SetLabel(window:GetTrans("btn_spin", "label"), WrapSys.TextData_GetText(OkText))
    WrapSys.AudioSys_PlayEffect("UI/UI_get_items")
end

function choujiang_ui_window:Press()
    if self.isOver then
        self.window:HandleClickBtnClose()
    else
        self.spun = self.spun or 0
    end
end

function choujiang_ui_window.Update()
    local self = shown
    if not self then
        return
    end
    local passed = WrapSys.GameRoot_GameTime - self.time
    self.time = self.time + passed
    if self.spun and not self.isOver then
        self.spun = math.min(self.spun + passed / Seconds, 1)
        self.window:GetTrans("hand").LocalAngles = { 0, 0, -self.angle * (1 - (1 - self.spun) ^ 3) }
        if self.spun == 1 then
            self:Stop()
        end
    elseif self.spinsAlone or WrapSys.TaskSys_GetWheelNeedCountDown() then
        self.waited = self.waited + passed
        if self.waited > Patience then
            self:Press()
        end
    end
end

function choujiang_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_spin" or button.Name == "shade" then
        self:Press()
    end
end

return choujiang_ui_window
