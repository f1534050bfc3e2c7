#pragma once
#include "engine/text/format.h"

// The texts that the player reads, in the player's language, by caption id. A missing one shows as its id in double
// quotes.
//
//   label->text(Caption::Get("2_lobby_cardFull", owned, most));   // "{0} of {1} cards"
//   label->text(Caption::Get("ui_time_dateBegin", date));         // "{0:yyyy/M/d HH:mm}"
class Caption {
public:
    static std::string Get(std::string_view key);
    template <class... Args>
    static std::string Get(std::string_view key, const Args&... args) {
        return formatCaption(Get(key), args...);
    }
    static std::string GetEmptyCaption(std::string_view captionID);

    static std::string GetScene(int scene);
    static std::string GetRare(int rare);
    static std::string GetSkillTarget(int target);
    static std::string GetAbility(std::string_view ability);
    static std::string GetAbilityEnhance(int value);
    static std::string GetAbilityEnhance(double value);
    static std::string GetAreaCategory(int category);
    static std::string GetKnight_RecruitmentPolicy(int policy);
    static std::string GetKnight_RecruitmentMode(int mode);
    static std::string GetKnight_Position(int position);
};
