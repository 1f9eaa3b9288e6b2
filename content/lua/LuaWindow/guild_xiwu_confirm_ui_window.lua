-- The invitation to a drill: state 0 for who has asked, 1 for who is asked.

guild_xiwu_confirm_ui_window = require("ScriptWindow").Class()

local Text = LevelPage.Text

-- Name, head and level of both, and the seconds to answer, between commas.
function guild_xiwu_confirm_ui_window:InitParam(pair)
    self.words = pair and {} or self.words or {}
    for word in (pair or ""):gmatch("[^,]+") do
        self.words[#self.words + 1] = word
    end
end

function guild_xiwu_confirm_ui_window:Opened(state)
    self.isAsked, self.ends = state == 1, WrapSys.TimerSys_GetCurrentDateTime() + (tonumber(self.words[7] or "") or 0)
    self:Repeat(1)
end

function guild_xiwu_confirm_ui_window:Refresh()
    local window, words, left = self.window, self.words, self.ends - WrapSys.TimerSys_GetCurrentDateTime()
    if left <= 0 then
        return self:Close()
    end
    for i, name in ipairs({ "host", "guest" }) do
        window:SetSprite(window:GetTrans(name):Find("face/ico"), words[3 * i - 1])
        window:SetLabel(window:GetTrans(name):Find("name"), Text(4035537, words[3 * i - 2], words[3 * i]))
    end
    self:Label("words", self.isAsked and Text(4035533, words[1]) or Text(4035532))
    window:SetLabel(window:GetTrans("btn_no"):Find("label"), Text(self.isAsked and 4035534 or 4035535, left))
    window:GetTrans("btn_no").LocalPosition = { self.isAsked and -120 or 0, -136, 0 }
    window:SetActive("btn_yes", self.isAsked)
end

function guild_xiwu_confirm_ui_window:Click(name)
    if name == "btn_yes" or name == "btn_no" or name == "btn_close" then
        GuildSys_Mount.AnswerDrill(name == "btn_yes")
        self:Close()
    end
end

return guild_xiwu_confirm_ui_window
