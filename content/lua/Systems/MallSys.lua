-- The shop's prices. A system is a global table; GameManager calls its Init, Update, Reset and Release if it has them.

MallSys = {}

local prices = {}

function MallSys.Init()
    prices = {}
end

-- What an item costs in a currency, as a text; empty when it isn't sold for that.
function MallSys.GetMallPriceByItemIDAndType(item, currency)
    local row = prices[item]
    return row and row[currency] and tostring(row[currency]) or ""
end
