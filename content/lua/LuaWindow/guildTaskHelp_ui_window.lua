-- What a guild mate needs for his chores. Its state is his id.

guildTaskHelp_ui_window = require("ScriptWindow").Class()

local Text, shown = LevelPage.Text, nil
local Price, Medals, BoundDiamonds = 907110, 907111, 100030

function guildTaskHelp_ui_window:Opened(state)
    self.owner, self.rows = state, {}
    GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_TASK_LIST, { guildHelpTaskListReq = { rid = state } }, function(answer)
        self.rows = answer.guildHelpTaskListRsp and answer.guildHelpTaskListRsp.tasks or {}
        self.refresh()
    end)
end

function guildTaskHelp_ui_window:Refresh()
    shown = self
    self:Label("purpose", Text(4035529, WrapSys.GetPlayerName(self.owner), WrapSys.ConstantsData_GetIntValue(Medals)))
    self.window:SetActive("empty", #self.rows == 0)
    self:List(#self.rows, "guildTaskHelp_ui_window.ShowRow")
end

function guildTaskHelp_ui_window.ShowRow(row, index)
    local window, wish = shown.window, shown.rows[index + 1]
    local chore, isOpen = WrapSys.GetLocalTaskById(wish.tid), (wish.rname or "") == ""
    local item = WrapSys.GetItem(chore.param_1)
    row.Name = tostring(index + 1)
    window:SetSprite(row:Find("picture"), item.icon)
    window:SetLabel(row:Find("name"), chore.taskName)
    window:SetLabel(row:Find("words"), isOpen and Text(4035527, item.name, WrapSys.GetItemNumInPack(item.ID), chore.completeTimes) or Text(4035530, wish.rname))
    row:Find("btn_give"):SetActive(isOpen)
    row:Find("btn_pay"):SetActive(isOpen)
    window:SetLabel(row:Find("btn_pay/label"), Text(4035531, WrapSys.ConstantsData_GetIntValue(Price)))
end

function guildTaskHelp_ui_window:Click(name, button)
    if name == "btn_give" or name == "btn_pay" then
        local help = { tid = self.rows[tonumber(button.Parent.Name)].tid, task_owner_rid = self.owner, use_diamond = name == "btn_pay" }
        -- Also after a refusal: somebody else may have been quicker.
        local function again() self:Opened(self.owner) end
        local function finish() GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_FINISH, { guildHelpFinishReq = help }, again, again) end
        if help.use_diamond then
            MallSys.Pay(self.window, BoundDiamonds, WrapSys.ConstantsData_GetIntValue(Price), finish)
        else
            finish()
        end
    end
end

return guildTaskHelp_ui_window
