-- Old Murk talks first, then goes for whoever is weakest. Its sootlings choose by chance.
local me = FindMember(current)
if me.id ~= 5004 then
    if math.random(100) <= 30 then return 60502, -1 end
    return -1, -1
end
if turn == 1 then return 69998, 1 end
if turn % 4 == 0 then return 60532, -1 end
if me.sp < 20 and turn % 5 == 0 then return 69997, -1 end
return 60531, morva.ChooseLestestHP(0)
