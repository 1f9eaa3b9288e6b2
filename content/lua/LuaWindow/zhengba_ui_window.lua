-- Looks for a match: one against one, or three against three.

zhengba_ui_window = require("ScriptWindow").Class()

local Text = LevelPage.Text

function zhengba_ui_window:Opened()
    self:Repeat(0.5)
end

function zhengba_ui_window:Refresh()
    local since = ZhengBaSys.m_IsMatching and ZhengBaSys.since
    for card, isTeam in pairs({ one = false, three = true }) do
        local button = self.window:GetTrans(card):Find("btn_look")
        local isOwn = since and ZhengBaSys.m_IsMatching3v3 == isTeam
        self.window:SetLabel(button:Find("label"), Text(isOwn and 4036776 or 4036775))
        self.window:SetGray(button, not not since and not isOwn, true)
    end
    self:Label("state", since and Text(4036777, self.Clock(WrapSys.TimerSys_GetCurrentDoubleTime() - since)) or "")
end

function zhengba_ui_window:Click(name, button)
    if name == "btn_look" and ZhengBaSys.m_IsMatching then
        ZhengBaSys.CancelMatchReq(self.refresh)
    elseif name == "btn_look" and button.Parent.Name == "three" then
        ZhengBaSys.Start3v3Matching()
    elseif name == "btn_look" then
        ZhengBaSys.Start1v1Matching()
    end
end

return zhengba_ui_window
