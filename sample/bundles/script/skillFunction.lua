-- Skills name one of these in their `func`. It gets the damage of a hit and gives the one to deal.

-- Half as much again for whoever has less than a third of its health left.
function FinishTheWeak(turn, caster, target, damage)
    local member = FindMember(target)
    if member and member.hp * 3 < member.maxHp then return math.floor(damage * 1.5) end
    return damage
end
