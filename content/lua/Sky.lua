-- Draws a constellation into the piece "sky".

local Sky = {}

-- Where the ten stars of each sign stand: x, y, x, y...
local Shapes = {
    { -130, -110, -85, -70, -110, -10, -55, 25, 0, -15, 55, -40, 100, 5, 70, 60, 95, 115, 140, 95 },
    { -140, 90, -95, 40, -45, 10, 0, -25, 5, -115, 35, -55, 60, 15, 105, 45, 140, 105, 10, 85 },
    { -140, 20, -100, -15, -105, -105, -50, -30, 30, -35, 70, -110, 80, -15, 135, 25, 110, 85, 55, 60 },
    { -135, -35, -90, -90, -10, -105, 75, -85, 100, -15, 55, 55, -25, 70, -80, 25, -5, -20, 140, 70 },
    { -140, -105, -95, -50, -45, -30, 5, -10, 20, -75, 100, -65, 115, 10, 85, 55, 45, 85, -10, 120 },
    { -60, -120, -110, -55, -45, -15, -85, 50, -20, 75, 10, 125, 45, 70, 115, 45, 55, -20, 95, -105 },
}

function Sky.Put(window, parent, name, text)
    window:SetLabel(parent:FindDeep(name), tostring(text))
end

-- So many stars burn; the next one glimmers.
function Sky.Show(window, sky, sign, stars)
    local shape = Shapes[(sign.m_type - 1) % #Shapes + 1]
    Sky.Put(window, sky, "label_name", sign.m_resConstellation.Name)
    for i = 1, #shape // 2 do
        local x, y, star = shape[2 * i - 1], shape[2 * i], sky:Find("star" .. i)
        star.LocalPosition = { x, y, 0 }
        star.LocalScale = i <= stars and { 1.2, 1.2, 1 } or { 0.75, 0.75, 1 }
        star:Find("glow"):SetActive(i <= stars + 1)
        window:SetGray(star:Find("dot"), i > stars, false)
        if i > 1 then
            local fromX, fromY, line = shape[2 * i - 3], shape[2 * i - 2], sky:Find("line" .. i)
            line.LocalPosition = { fromX, fromY, 0 }
            line.LocalAngles = { 0, 0, math.deg(math.atan(y - fromY, x - fromX)) }
            line:Get("Sprite").Width = math.floor(math.sqrt((x - fromX) ^ 2 + (y - fromY) ^ 2))
            window:SetSpriteAlpha(line, i <= stars and 0.9 or 0.18)
        end
    end
end

return Sky
