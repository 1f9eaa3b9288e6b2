-- Over the last terrace, where a boss might come: the way out.

shenjiang_zhandou_ui_window = require("ScriptWindow").Class()

function shenjiang_zhandou_ui_window:Refresh() end

function shenjiang_zhandou_ui_window:Click(name)
    if name == "btn_leave" then
        WrapSys.MapMgr_ExitCurMap()
    end
end

return shenjiang_zhandou_ui_window
