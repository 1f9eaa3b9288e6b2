-- Makes a red packet: from a seed, which is handed over, or from the hero's own diamonds. The state is the place, 1 the guild and 2 the world.

hongbao_edit_ui_window = require("ScriptWindow").Class()

local Text, Own, Guild, World, OfGuild = LevelPage.Text, 440001, 1, 2, 3

function hongbao_edit_ui_window:InitParam(seed)
    self.seed = type(seed) == "userdata" and seed or nil
end

function hongbao_edit_ui_window:Opened(state)
    local row = WrapSys.RedPacketSys_GetResRedPacket(self.seed and self.seed.configID or Own)
    self.row, self.place = row, (state == Guild or row.type == OfGuild) and Guild or World
    for name, value in pairs({ money = row.defultMoney, shares = row.defultNumber, wishes = row.defultContent }) do
        WrapSys.BaseUI_SetUIInputValue(self.window:GetTrans(name), tostring(value))
    end
    self.window:GetTrans("money"):Get("BoxCollider").Enabled = row.minMoney < row.maxMoney
    self:Label("money_range", row.minMoney < row.maxMoney and Text(4040066, row.minMoney, row.maxMoney) or "")
    self:Label("shares_range", Text(4040066, row.minNumber, row.maxNumber))
    self:Label("note", Text(self.seed and 4040067 or 4040068))
    self.window:SetActive("phrase", not self.seed)
end

function hongbao_edit_ui_window:Refresh()
    self:Choose("to1", self.place == Guild)
    self:Choose("to2", self.place == World)
end

function hongbao_edit_ui_window:Send()
    local function typed(name) return WrapSys.BaseUI_GetUIInputValue(self.window:GetTrans(name)) end
    local row, money, shares, wishes = self.row, tonumber(typed("money"):match("^%d+$")) or 0, tonumber(typed("shares"):match("^%d+$")) or 0, typed("wishes")
    local isPhrase = not self.seed and self.window:GetTrans("phrase"):Get("Toggle").Value
    if money < row.minMoney or money > row.maxMoney then
        WrapSys.BaseUI_ShowTips(0, Text(4040069, row.minMoney, row.maxMoney))
    elseif shares < row.minNumber or shares > math.min(row.maxNumber, money) then
        WrapSys.BaseUI_ShowTips(0, Text(4040070, row.minNumber, math.min(row.maxNumber, money)))
    elseif isPhrase and wishes == "" then
        WrapSys.BaseUI_ShowTips(4040071, nil)
    elseif wishes == "" or WrapSys.RedPacketSys_CheckIsLegalKouling(wishes:lower()) then
        WrapSys.RedPacketSys_SendRedPacket(money, shares, row.ID, isPhrase, wishes, self.place, self.seed and self.seed.uID or 0)
    end
end

function hongbao_edit_ui_window:Click(name)
    if name == "btn_send" then
        self:Send()
    elseif name == "to1" or name == "to2" then
        self.place = tonumber(name:sub(-1))
        self:Refresh()
    end
end

return hongbao_edit_ui_window
