-- What a pet's skill does. The state is the skill.

require("PetCard")

chongwu_tips_ui_window = require("ScriptWindow").Class()

function chongwu_tips_ui_window:Opened(state)
    self.skill = PetCard.Skill(state) or { name = "", icon = "ico_unknown", quality = 0, text = "", kind = "" }
end

function chongwu_tips_ui_window:Refresh()
    local skill = self.skill
    PetCard.ShowHead(self.window, self.window:GetTrans("head"), { head = skill.icon, quality = skill.quality })
    self:Label("skill_name", self.window:GetCardColorByQuality(skill.quality) .. skill.name)
    self:Label("kind", skill.kind)
    self:Label("text", skill.text)
end

function chongwu_tips_ui_window:Click()
    self:Close()
end

return chongwu_tips_ui_window
