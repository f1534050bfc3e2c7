/*
 * Holds string keys that are compile-time constants, with no state or logic. As string views of
 * literals they stay valid for the whole run, can be copied cheaply and compare by content.
 */
#pragma once
#include <string_view>

// The kinds of lists. What they can be sorted and filtered by hangs on them.
struct DisplayTypeData {
    using Name = std::string_view;
    // Compare whole keys, not parts: "CardPanel" also ends "MemoryCardPanel", and "LibraryPanel"
    // ends three longer keys.
    static constexpr Name CARD = "CardPanel";
    static constexpr Name CARD_SELECTOR = "CardSelector";
    static constexpr Name CARD_LIBRAARY = "LibraryPanel";
    static constexpr Name MONSTER_LIBRAARY = "MonsterLibraryPanel";
    static constexpr Name EQUIP_LIBRARY = "EquipLibraryPanel";
    static constexpr Name ITEM = "ItemPanel";
    static constexpr Name ITEM_FRAGMENT = "ItemFragment";
    static constexpr Name ITEM_TITLE = "ItemTitle";
    static constexpr Name ITEM_KIZUNA = "ItemKizuna";
    // This key is the beginning of the four below it, so a prefix test for it would match all
    // five. The same holds for EQUIP_ISEQUIPMENT and its four.
    static constexpr Name EQUIP_ISNT_EQUIP = "Equip_isntEquipment";
    static constexpr Name EQUIP_ISNT_EQUIP_SELL = "Equip_isntEquipment_sells";
    static constexpr Name EQUIP_ISNT_EQUIP_LOCK = "Equip_isntEquipment_locks";
    static constexpr Name EQUIP_ISNT_EQUIP_LIMIT_BREAK = "Equip_isntEquipment_limitbreak";
    static constexpr Name EQUIP_ISNT_EQUIP_RARE_UP = "Equip_isntEquipment_rareup";
    static constexpr Name EQUIP_ISEQUIPMENT = "Equip_isEquipment";
    static constexpr Name EQUIP_ISEQUIPMENT_SELL = "Equip_isEquipment_sells";
    static constexpr Name EQUIP_ISEQUIPMENT_LOCK = "Equip_isEquipment_locks";
    static constexpr Name EQUIP_ISEQUIPMENT_LIMIT_BREAK = "Equip_isEquipment_limitbreak";
    static constexpr Name EQUIP_ISEQUIPMENT_RARE_UP = "Equip_isEquipment_rareup";
    // The text is shorter than the constant's name, and it also begins the next key, so neither
    // can be derived from the other by rule.
    static constexpr Name EQUIP_SELECTOR = "EquipSelect";
    static constexpr Name EQUIP_SELECTOR_ISNT = "EquipSelect_isnt";
    static constexpr Name KNIGHT_MEMBER = "KnightMember";
    static constexpr Name KNIGHT_SOCIAL = "KnightSocial";
    static constexpr Name SOCIAL = "SocialPanel";
    static constexpr Name MEMORY_CARD = "MemoryCardPanel";
    static constexpr Name MEMORY_CARD_SELECTOR = "MemoryCardSelector";
    static constexpr Name MEMORY_CARD_LIBRARY = "MemoryCardLibraryPanel";
    static constexpr Name MOPUP_CARD = "BattlePrepare_Mopup";
};
