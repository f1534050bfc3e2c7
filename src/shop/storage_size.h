#pragma once

// How much the player's storage can hold; the server watches over it.
struct StorageSize {
    static int maxsize_equip();
    static int maxsize_isntEquip();  // what can be equipped without being gear
};
