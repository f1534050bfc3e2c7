#pragma once
#include <optional>

#include "core/char_gender_diff.h"
#include "engine/base/list.h"
#include "engine/base/text.h"

// What one build of the client is made with.
struct ProjectConfig {
    using Name = std::string_view;

    // Animations and skins of the character figures
    static constexpr Name SD_ANIMATE_NAME_IDLE = "idle";
    static constexpr Name SD_ANIMATE_NAME_MOVE = "walk";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_IDLE = "idle";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_WALK = "walk";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_RUN = "run";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_ATK = "atk";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_WOUND = "wound";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_STUN = "stun";
    static constexpr Name SD_BATTLE_CHAR_ANIMATE_NAME_DEAD = "dead";
    static constexpr Name SD_MAP_CHAR_ANIMATE_IDLE_FRONT = "idle_f";
    static constexpr Name CHAR_ANIMATE_NAME_IDLE = "idle";
    static constexpr Name CHAR_ANIMATE_NAME_WINK = "emo_wink";
    static constexpr Name CHAR_ANIMATE_NAME_ATK = "attack";
    static constexpr Name CHAR_SKIN_NAME = "00";
    static constexpr Name MAP_CHAR_ANIMATE_NAME_IDLE = "idle";
    static const CharGenderDiff CHAR_FACE;
    static const CharGenderDiff CHAR_HAIR;

    // Music and volumes
    static constexpr Name BATTLE_DEFAULT_BGM = "bat1";
    static constexpr Name BATTLE_WIN_BGM = "standby";
    static constexpr Name BATTLE_LOSE_BGM = "gameover";
    static constexpr Name MUSIC_LOBBY = "lobby";
    static constexpr Name MUSIC_GACHA = "waltz";
    static constexpr Name MUSIC_GACHA_ANIMATE = "gacha";
    static constexpr Name MUSIC_QUEST_SELECT = "dung";
    static constexpr Name MUSIC_CAMPAIGN = "sp";
    static constexpr Name MUSIC_MEMORY = "morva_theme";
    static constexpr float VOLUMN_BGM = 0.8f;
    static constexpr float VOLUMN_SFX = 0.8f;
    static constexpr float VOLUMN_CV = 1.0f;

    // Teams and battles
    static const List<Text>& teamTypeList();
    static constexpr int SUPPORT_INDEX = 3;       // team slot of the borrowed card
    static constexpr int SUPPORT_CARD_INDEX = 3;  // memory-card slot that belongs to it
    static constexpr bool HERO = false;           // the fifth team slot is the hero's
    // Whether one pass earns every star of a quest. The server pays each star by itself, so one that is still to be had
    // must not look earned.
    static constexpr bool IS_QUEST_START_ONLY_ONE = false;
    static constexpr Name DEFAULT_PREVIEW_TEAM_BG = "mapbg/previewbg_default";
    static constexpr int SUPPORT_BATTLE_LEVEL_MAX_TYPE = 0;  // 0: the player's level, 1: the map's
    static const List<Text> IS_BOSS_UI;                      // team types whose screens show the boss
    static constexpr int TUTORIAL_GUILD_SKILL_ID = 64000;

    // Stats. The place of a name in ABILITY_INDEX is part of the seed of random equipment builds: never reorder.
    static const List<Text> ABILITY_INDEX;
    static const List<Text> ABILITY_INDEX_FOR_DISPLAY;

    // Screens
    static const List<Text> URL_SKIP_QUERYKEY;  // removed from in-app addresses before they are opened
    static constexpr int LOBBY_CARD_DISPLAY_TYPE = 1;
    static constexpr bool SHOW_CARD_TO_FRAGMENT_MSG = true;
    static constexpr bool SHOW_CARD_FIRST_EVENT = true;
    static constexpr int SHOW_SPECIAL_RARE_THRESHOLD = 2;
    static constexpr bool DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY = true;
    static constexpr bool DEFAULT_STORY_SHOWSKIPPOPPUP = false;
    static constexpr Name CARD_ANIMATE_BUNDLE = "prefab";
    static constexpr Name CARD_ANIMATE_ASSET = "animate_card";
    static constexpr Name MEMORYCARD_ANIMATE_BUNDLE = "prefab";
    static constexpr Name MEMORYCARD_ANIMATE_ASSET = "animate_memoryCard";
    static constexpr bool QUEST_ONLY_STORY_SHOW_REWARD = false;
    static constexpr bool IS_OTHER_AREA_REOPEN_PROFILE = true;
    static constexpr bool SORT_INIT_CHECK_NEED_MP = true;
    static constexpr bool SORT_INIT_CHECK_NEED_MP_CARDLIBRARY = false;
    static constexpr bool SORT_INIT_CHECK_NEED_MOV = false;
    static constexpr bool LOBBY_QUALIFY_ALWAYS_SHOW = false;

    // Tutorial
    static constexpr Name TUTORIAL_FLAG_GACHA = "first_gacha";
    static constexpr Name TUTORIAL_GACHA_PREFAB = "";
    static constexpr Name TUTORIAL_ENHANCE_CARD = "DoCharaEnhance";
    static constexpr Name TUTORIAL_FLAG_END = "TutorialEnd";

    // How the customer support's SDK knows this game
    static constexpr Name SUPPORT_PLATFORM_ID = "wispholm-android";
    static constexpr Name SUPPORT_DOMAIN = "support.wispholm.example";

    // Edition and language
    static constexpr Name SYMBOL = "Velnor";
    // A key that ends in "@" has one value for each edition.
    static std::string editionKey(std::string_view key) {
        return std::string(key) + std::string(key.ends_with('@') ? SYMBOL : "");
    }
    static std::string GetSymbolForServer();
    static constexpr bool CAN_SWITCH_LANGUAGE = true;
    static int GetDefaultLanguageID();

    // The highest level of a borrowed card in a battle; -2 without the map that would tell.
    static int GetSupportAllowLvMax(std::optional<int> mapLevel = {});

    // Placeholders in configuration texts
    struct KeyWord {
        static constexpr Name CDN = "[cdn]";
        static constexpr Name LANGUAGE = "[lang]";
    };
};

// Team and battle types, as the server spells them.
struct BATTLE_TYPE {
    static constexpr std::string_view NORMAL = "normal";
    static constexpr std::string_view BRANCH = "branch";
    static constexpr std::string_view PVP = "playercpu";
    static constexpr std::string_view PVP_3v3 = "player3v3";
    static constexpr std::string_view PVP_DEFENCE = "playercpudefence";
    static constexpr std::string_view PVP_DEFENCE_3v3 = "player3v3defence";
    static constexpr std::string_view PVE_WB = "worldboss";
    static constexpr std::string_view PVE_RB = "raidboss";
};
