-- Generals who fight on their own.

CardBattleSys = {}
