-- Makes the windows that present what the seal strikes with. The parameter holds both levels, the old one a thousandfold.

return function(caption)
    local card = require("ScriptWindow").Class()

    function card:InitParam(levels)
        if levels then
            self.old, self.level = levels // 1000, levels % 1000
        end
    end

    function card:Refresh()
        local ball = self.level and WrapSys.TableLoader_GetEntry("tarvo_resource.ResFabaoBallList", self.level)
        if not ball then
            return
        end
        self:Label("caption", LevelPage.Text(caption))
        self.window:SetSprite(self.window:GetTrans("icon"), ball.icon)
        self:Label("ball_name", ball.name)
        self:Label("text", ball.describe)
        local before = self.old > 0 and WrapSys.TableLoader_GetEntry("tarvo_resource.ResFabaoBallList", self.old)
        self.window:SetActive("before", before and true or false)
        if before then
            self.window:SetSprite(self.window:GetTrans("old_icon"), before.icon)
        end
    end

    function card:Click()
        self:Close()
    end

    return card
end
