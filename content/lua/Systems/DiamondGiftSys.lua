-- Packages that are offered when an item is lacking. This world has none.

DiamondGiftSys = {}

function DiamondGiftSys.GetGiftsFromServer(_, otherwise)
    if otherwise then
        otherwise:Invoke()
    end
end
