-- Who has hurt the boss of the last terrace most.

shenjiang_rank_ui_window = require("ScriptWindow").Class()

local shown

function shenjiang_rank_ui_window.ShowRow(row, index)
    local window, line = shown.window, shown.lines[index + 1]
    window:SetLabel(row:Find("rank"), tostring(line.rank))
    window:SetLabel(row:Find("name"), line.name)
    window:SetLabel(row:Find("score"), string.format("%.1f %%", line.damage_ratio * 100))
end

function shenjiang_rank_ui_window:Opened()
    shown, self.lines = self, {}
    ShenjiangSys.AskRanks(self.Show)
end

function shenjiang_rank_ui_window.Show(lines)
    shown.lines = lines
    shown.refresh()
end

function shenjiang_rank_ui_window:Refresh()
    self.window:SetActive("empty", #self.lines == 0)
    self:List(#self.lines, "shenjiang_rank_ui_window.ShowRow")
end

return shenjiang_rank_ui_window
