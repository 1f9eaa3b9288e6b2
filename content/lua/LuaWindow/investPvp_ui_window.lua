-- The contest's plan.

investPvp_ui_window = require("StagedPlanPage")({ type = 2, dot = "PvpInvest", levelConstant = 1048 })

return investPvp_ui_window
