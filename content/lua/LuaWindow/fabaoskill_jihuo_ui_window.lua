-- The seal has learnt to strike.

fabaoskill_jihuo_ui_window = require("StrikeCard")(4030810)

return fabaoskill_jihuo_ui_window
