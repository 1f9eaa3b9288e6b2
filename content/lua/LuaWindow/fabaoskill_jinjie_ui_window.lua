-- The seal strikes harder.

fabaoskill_jinjie_ui_window = require("StrikeCard")(4030811)

return fabaoskill_jinjie_ui_window
