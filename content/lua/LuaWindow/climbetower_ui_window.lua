-- The floors of the tower.

require("LevelPage")

climbetower_ui_window = LevelPage.Class()

function climbetower_ui_window:Ask(_, show)
    ClimbeTowerSys.AskLevels(show)
end

return climbetower_ui_window
