-- Over the last terrace: what is to be done, the places, and the way out.

shenjiang_zhandou_ui_window = require("ScriptWindow").Class()

local Text, Pause = LevelPage.Text, 3

function shenjiang_zhandou_ui_window:Opened()
    self.own, self.asked, self.names = nil, 0, {}
    self:Repeat(0.5)
end

-- The hero's own place among those who have hurt him.
function shenjiang_zhandou_ui_window:Ask(now)
    self.asked = now
    ShenjiangSys.AskRanks(function(lines)
        self.own = nil
        for _, line in ipairs(lines) do
            self.names[line.rid] = line.name
            self.own = line.rid == WrapSys.CAccMgr_RID and line or self.own
        end
    end)
end

function shenjiang_zhandou_ui_window:Refresh()
    local now, hunted = WrapSys.TimerSys_GetCurrentDateTime(), ShenjiangSys.hunted
    local left = self.Clock(ShenjiangSys.ends - now)
    if ShenjiangSys.stage == ShenjiangSys.Fight and now >= self.asked + Pause then
        self:Ask(now)
    end
    if hunted then
        -- Whoever runs away is soon out of sight.
        self.names[hunted] = WrapSys.GetNameByRID(hunted) or self.names[hunted]
    end
    self:Label("about", ShenjiangSys.stage == ShenjiangSys.Fight
            and (self.own and Text(4036807, self.own.rank, math.floor(self.own.damage_ratio * 100), left) or Text(4036808, left))
        or ShenjiangSys.stage ~= ShenjiangSys.Hunt and Text(4036811)
        or ShenjiangSys.IsConquerorByRID(WrapSys.CAccMgr_RID) and Text(4036809, left)
        or hunted and Text(4036810, self.names[hunted] or Text(4036790), left)
        or Text(4036815, left))
end

function shenjiang_zhandou_ui_window:Click(name)
    if name == "btn_leave" then
        WrapSys.MapMgr_ExitCurMap()
    elseif name == "btn_rank" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.shenjiang_rank_ui_window, true, 0, "")
    end
end

return shenjiang_zhandou_ui_window
