-- The tower of many floors.

ClimbeTowerSys = {}
