-- Somebody asks the player into his team. Silence is a no.

teaminvite_tips_ui_window = class()

local InvitesText = 5123

function teaminvite_tips_ui_window:Construct(window)
    self.window = window
end

-- A second invitation takes the place of the first, which comes again after it.
function teaminvite_tips_ui_window:InitParam(prompt)
    self.prompt, self.left = prompt, prompt and prompt.duration
end

function teaminvite_tips_ui_window:BaseInitWindow(open, state)
    local window, prompt = self.window, self.prompt
    window:BaseIniwWindow(open, state)
    if open and prompt then
        window:SetLabel(window:GetTrans("text"), WrapSys.TextData_GetText(InvitesText), { prompt.inviterName, prompt.targetName or "" })
        window:SetLabel(window:GetTrans("time"), tostring(self.left))
    end
end

function teaminvite_tips_ui_window:UpdatePerSecond()
    if self.prompt then
        self.left = self.left - 1
        self.window:SetLabel(self.window:GetTrans("time"), tostring(self.left))
        if self.left <= 0 or WrapSys.TeamSys_HasTeam() then
            self:Answer(false)
        end
    end
end

function teaminvite_tips_ui_window:Answer(agrees)
    local prompt = self.prompt
    self.prompt = nil
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.teaminvite_tips_ui_window, false, 0, "")
    if prompt then
        prompt:Answer(agrees)
    end
end

function teaminvite_tips_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_ok" or button.Name == "btn_no" then
        self:Answer(button.Name == "btn_ok")
    end
end

return teaminvite_tips_ui_window
