-- Shows the rank that was just won.

touxian_upgrade_ui_window = class()

function touxian_upgrade_ui_window:Construct(window)
    self.window = window
end

function touxian_upgrade_ui_window:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if open then
        require("RankCard").Show(self.window, self.window:GetTrans("now"), WrapSys.CPlayerTitleSys_getCurTouxianID())
    end
end

return touxian_upgrade_ui_window
