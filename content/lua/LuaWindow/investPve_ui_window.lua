-- The road's plan.

investPve_ui_window = require("StagedPlanPage")({ type = 1, dot = "PveInvest", levelConstant = 1047 })

return investPve_ui_window
