-- The end of a match.

zhengba_jiesuan_ui_window = require("ScriptWindow").Class()

local Text, Most = LevelPage.Text, 3

local function Roles(list)
    local roles = {}
    for _, role in pairs(list or {}) do
        roles[#roles + 1] = role
    end
    return roles
end

local function Falls(roles)
    local falls = 0
    for _, role in ipairs(roles) do
        falls = falls + role.death
    end
    return falls
end

function zhengba_jiesuan_ui_window:Refresh()
    local window, result = self.window, ZhengBaSys.result
    if not result then
        return
    end
    local isLeft = result.is_left == 1
    local own, other = Roles(result.left_role_info), Roles(result.right_role_info)
    local ownGoal, otherGoal = result.left_goal, result.right_goal
    if not isLeft then
        own, other, ownGoal, otherGoal = other, own, otherGoal, ownGoal
    end
    self:Label("result", Text(ownGoal > otherGoal and 4036780 or ownGoal < otherGoal and 4036781 or 4036782))
    self:Label("score", Text(4036786, ownGoal, otherGoal))
    self:Label("note", ownGoal + otherGoal > Falls(own) + Falls(other) and Text(4036784) or "")
    for side, roles in pairs({ own = own, other = other }) do
        for i = 1, Most do
            local row, role = window:GetTrans(side .. i), roles[i]
            row:SetActive(role ~= nil)
            if role then
                window:SetSprite(row:Find("face"):Find("ico"), window:GetHeadByAvatar(role.avatar, false))
                window:SetLabel(row:Find("name"), role.name)
                window:SetLabel(row:Find("falls"), Text(4036783, role.kill, role.death))
            end
        end
    end
end

function zhengba_jiesuan_ui_window:Click(name)
    if name == "btn_leave" then
        self:Close()
        WrapSys.MapMgr_ExitCurMap()
    end
end

return zhengba_jiesuan_ui_window
