-- Gifts for those who come back after a long time. This world has none.

ReturnPlayerSys = {}

-- Until when they can be fetched, in the server's seconds.
function ReturnPlayerSys.GetRewardTime()
    return 0
end
