-- The day's chores for the guild, and the gifts for doing four and eight.

guild_task_ui_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil
local Chain, Gather, WishesADay, Gifts = 3020001, 80, 907104, { 4, 8 }
local MedalShop, Storehouse, ChorePay = 41, 42, 9

guild_task_ui_window.event = EEventType.UI_Msg_RefreshGuildTaskWindow

local function IsHandedIn(task)
    return WrapSys.TaskSys_GetCommitedTime(task.m_task.ID) > 0
end

function guild_task_ui_window:Opened()
    GuildSys_Mount.GetGuildTasksInfo(self.refresh)
end

function guild_task_ui_window:Refresh()
    local done = 0
    shown, self.tasks = self, WrapSys.GetGuildTaskList()
    for _, task in pairs(self.tasks) do
        done = done + (IsHandedIn(task) and 1 or 0)
    end
    self:Label("done", Text(4035521, done, Gifts[#Gifts]))
    local pay = WrapSys.PVEEscort_GetReward(ChorePay)
    local wage = pay and LevelPage.Rewards(pay.item, "num")[1]
    self:Label("pay", wage and Text(wage.id == 100040 and 4035528 or 4035544, wage.count) or "")
    for i, count in ipairs(Gifts) do
        local gift = self.window:GetTrans("gift" .. i)
        gift:SetActive(not GuildSys_Mount.HasGift(count))
        self.window:SetLabel(gift:Find("caption"), Text(4035522, count))
        self.window:SetGray(gift:Find("btn_gift"), done < count, false)
    end
    self.window:SetActive("empty", #self.tasks == 0)
    self:List(#self.tasks, "guild_task_ui_window.ShowRow")
end

function guild_task_ui_window.ShowRow(row, index)
    local window, task = shown.window, shown.tasks[index]
    local chore, isOver, isDone = task.m_task, IsHandedIn(task), WrapSys.IsTaskFinish(task)
    local item = chore.completeType ~= Gather and WrapSys.GetItem(chore.param_1) or nil
    row.Name = tostring(index)
    window:SetSprite(row:Find("picture"), item and item.icon or chore.taskicon)
    window:SetLabel(row:Find("name"), chore.taskName)
    window:SetLabel(row:Find("words"), isOver and "" or item and Text(4035527, item.name, WrapSys.GetItemNumInPack(item.ID), chore.completeTimes) or Text(4035526))
    row:Find("tick"):SetActive(isOver)
    row:Find("btn_do"):SetActive(not isOver)
    window:SetLabel(row:Find("btn_do/label"), Text(isDone and 4035523 or item and 4035525 or 4035524))
    row:Find("btn_ask"):SetActive(item ~= nil and not isDone and not task.m_isAskHelp and GuildSys_Mount.WishesMade() < WrapSys.ConstantsData_GetIntValue(WishesADay))
end

-- Of the two buildings that sell something, the one that has the thing.
local function ShopOf(item)
    for _, goods in pairs(WrapSys.GuildSys_GetGuildShopList(MedalShop)) do
        if goods.itemID == item then
            return MedalShop
        end
    end
    return Storehouse
end

function guild_task_ui_window:Do(task)
    if WrapSys.IsTaskFinish(task) then
        WrapSys.CommitGuildTask(task.m_task.ID, false)
    elseif task.m_task.completeType == Gather then
        self:Close()
        WrapSys.GoToCollect(task.m_task.ID)
    else
        self.window:ShowTips(Text(4035538))
        local item = task.m_task.param_1
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.guildBuild_shop_ui_window, true, ShopOf(item), "", true, item)
    end
end

function guild_task_ui_window:Click(name, button)
    local index = tonumber(button.Parent.Name:match("%d+") or "")
    if name == "btn_do" then
        self:Do(self.tasks[index])
    elseif name == "btn_ask" then
        local id = self.tasks[index].m_task.ID
        GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_ASK_HELP, { guildTaskAskHelpReq = { tid = id } }, function()
            WrapSys.ChangeTaskHelpState(id, true)
            self:Opened()
        end)
    elseif name == "btn_gift" then
        GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_GET_REWARD, { guildTaskGetRewardReq = { tid = Chain, finish_num = Gifts[index] } }, function()
            if GuildSys_Mount.HasGift(Gifts[1]) and GuildSys_Mount.HasGift(Gifts[2]) then
                WrapSys.RemoveGuildMainTask()
            end
            self.refresh()
        end)
    end
end

return guild_task_ui_window
