/*
 * Looks up texts by caption id through LanguageLoader. Most helpers append a number or name to a
 * fixed prefix, so a new value needs a new caption and no new code. GetAbilityEnhance instead puts
 * its value into a caption that serves as the pattern.
 */
#include "core/caption.h"

#include "core/language_loader.h"
#include "engine/text/number.h"
#include "net/knight_position.h"

std::string Caption::Get(std::string_view key) { return LanguageLoader::GetInstance()->GetCaption(key); }
std::string Caption::GetEmptyCaption(std::string_view id) { return LanguageLoader::GetInstance()->GetEmptyCaption(id); }

// Scene 3 asks for "scene_type_3"; the helpers below build their ids the same way.
std::string Caption::GetScene(int scene) { return Get("scene_type_" + toText(scene)); }
std::string Caption::GetRare(int rare) { return Get("rare_" + toText(rare)); }
std::string Caption::GetSkillTarget(int target) { return Get("2_lobby_character_skill_target_" + toText(target)); }
std::string Caption::GetAbility(std::string_view ability) { return Get("ability_" + std::string(ability)); }
std::string Caption::GetAbilityEnhance(int value) { return format(Get("ability_enhance"), value); }
// The type of the argument picks the caption: whole numbers use "ability_enhance", while double
// and float come here.
std::string Caption::GetAbilityEnhance(double value) { return format(Get("ability_enhanceDouble"), value); }
std::string Caption::GetAreaCategory(int category) { return Get("ui_area_category_" + toText(category)); }
std::string Caption::GetKnight_RecruitmentPolicy(int policy) {
    return Get("2_lobby_knight_recruitment_policy_" + toText(policy));
}
std::string Caption::GetKnight_RecruitmentMode(int mode) {
    return Get("2_lobby_knight_recruitment_mode_" + toText(mode));
}
std::string Caption::GetKnight_Position(int position) {
    // The cast makes toText work on KnightPosition and not on a plain int, so the captions have to
    // end in what it gives for that type.
    return Get("2_lobby_knight_position_" + toText(KnightPosition(position)));
}
