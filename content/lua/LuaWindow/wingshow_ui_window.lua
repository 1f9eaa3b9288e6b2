-- New wings, or a new grade of them.

wingshow_ui_window = require("WingShow")(TarvoWindowEnum.wingshow_ui_window)

return wingshow_ui_window
