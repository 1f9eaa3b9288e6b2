-- The shop's goods. A system is a global table; GameManager calls its Init, Update, Reset and Release if it has them.

MallSys = { Pages = 4 }

local Gold, BoundDiamonds = 100000, 100030

-- The goods of the shop's pages, in the order in which they are shown; and how many of each were bought today.
local goods, bought = nil, {}

function MallSys.Reset()
    bought = {}
end

function MallSys.Goods()
    if not goods then
        goods = {}
        for _, row in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResMallList") or {}) do
            if row.type >= 1 and row.type <= MallSys.Pages then
                goods[#goods + 1] = row
            end
        end
        table.sort(goods, function(a, b) return a.priority ~= b.priority and a.priority > b.priority or a.priority == b.priority and a.ID < b.ID end)
    end
    return goods
end

-- The row that sells an item: rather for gold or diamonds than for what one has to earn first.
function MallSys.RowOf(item)
    local earned
    for _, row in ipairs(MallSys.Goods()) do
        if row.item_id == item and (row.coinid == Gold or row.coinid == BoundDiamonds) then
            return row
        end
        earned = earned or row.item_id == item and row or nil
    end
    return earned
end

-- "price,currency" of an item on a page, or else on any; empty when it isn't sold.
function MallSys.GetMallPriceByItemIDAndType(item, page)
    local row = MallSys.RowOf(item)
    for _, other in ipairs(MallSys.Goods()) do
        row = other.item_id == item and other.type == page and other or row
    end
    return row and row:PriceOf(1) .. "," .. row.coinid or ""
end

-- Goes on when the player has the price; else tells where the currency comes from.
function MallSys.Pay(window, currency, price, goOn)
    if currency == BoundDiamonds then
        WrapSys.TarvoTools_DiamondIsNeedBuqi(price, goOn)
    elseif currency == Gold then
        window:CoinNeedExchange(price, goOn)
    elseif WrapSys.PackSys_GetSPItemCountByID(currency) < price then
        window:ShowResGuideWindow(currency, 0)
    else
        goOn()
    end
end

-- How many more can be bought today; nil without a limit.
function MallSys.Left(row)
    return row.limit_num > 0 and row.limit_num - (bought[row.ID] or 0) or nil
end

function MallSys.Fetch(done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_MALL_INFO, nil, nil, "tarvo.SCPackageBody", function(ok, answer)
        for _, item in ipairs(ok and answer and answer.mallInfoRsp and answer.mallInfoRsp.items or {}) do
            bought[item.mall_id] = item.buy_times
        end
        done()
    end)
end

function MallSys.Buy(row, count, done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_MALL_BUY, "tarvo.CSPackageBody", { mallBuyReq = { mall_id = row.ID, item_num = count } }, nil, function(ok)
        bought[row.ID] = (bought[row.ID] or 0) + (ok and count or 0)
        done()
    end)
end
