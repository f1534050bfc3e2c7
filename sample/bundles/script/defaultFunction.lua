-- What the scripts of all battles share.

-- Each battle draws its own numbers, the same ones when it is fought again.
function InitRandomSeed(seed)
    math.randomseed(seed)
end

-- The member of `members` with that number.
function FindMember(hash)
    for _, member in ipairs(members) do
        if member.hash == hash then return member end
    end
end
