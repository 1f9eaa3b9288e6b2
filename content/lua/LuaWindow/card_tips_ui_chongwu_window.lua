-- A look at a pet from its egg. The state is its kind.

require("PetCard")

card_tips_ui_chongwu_window = require("ScriptWindow").Class()

function card_tips_ui_chongwu_window:Opened(state)
    self.row, self.modelOf = PetSys.Row(state) or LevelPage.Rows("ResPetList")[1], nil
end

function card_tips_ui_chongwu_window:Refresh()
    PetCard.Show(self, PetCard.Ideal(self.row))
end

return card_tips_ui_chongwu_window
