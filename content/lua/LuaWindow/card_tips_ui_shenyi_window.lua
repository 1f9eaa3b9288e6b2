-- A look at wings from their item.

card_tips_ui_shenyi_window = require("WingShow")(TarvoWindowEnum.card_tips_ui_shenyi_window)

return card_tips_ui_shenyi_window
