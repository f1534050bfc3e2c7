/*
 * Turns the affix ids of a piece of equipment into stats and into a name shown on labels. For
 * stats, GetStatus takes both ids from the asset, lets each affix roll its values and merges them.
 * The roll is seeded from the asset id and the stat's name, so nothing rolled has to be stored.
 * For names, the two label setters end in GetPrefixName, which fills a caption with the names of
 * the affixes.
 */
#include "masterdata/build_data.h"

#include "core/caption.h"
#include "core/project_config.h"
#include "engine/random/subtractive_random.h"
#include "engine/text/characters.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/config_data.h"
#include "net/asset.h"

DEFINE_RECORD(BuildData::Information)

BuildData* BuildData::GetInstance() { return instanceOf<BuildData>(); }
void BuildData::SetDataInfo(const std::string& json) { rows.load(json); }

BuildData::Row BuildData::GetDataInfo(int id) const {
    // An id of 0 or below stands for no affix and gives null without a warning.
    return id <= 0 ? nullptr : byId.findOrWarn("Missing Build Information: ", id);
}
List<BuildData::Row> BuildData::GetDataInfos(const List<int>& builds) const { return byId.among(builds); }

AbilityStatus::ForDouble BuildData::GetStatus(const Asset& equip) const {
    AbilityStatus::ForDouble sum;
    const List<int> builds = {equip.GetAttribute(AttributeKey::Equip::buildID),
                              equip.GetAttribute(AttributeKey::Equip::buildID_suffix)};
    // Both affixes roll with the same asset id, so for the same stat and the same grade they get
    // the same draw.
    for (const Row& build : GetDataInfos(builds))
        AbilityStatus::MergeAbility(sum, build->GetStatus_base(equip.assetID));
    return sum;
}

AbilityStatus::ForDouble BuildData::Information::GetStatus_base(std::string_view hashKey) const {
    return AbilityStatus::changed(AbilityStatus::ForDouble(*this), [&](const char* stat, double value, bool isInt) {
        return BuildRandom(stat, hashKey, value, isInt);
    });
}

double BuildData::Information::BuildRandom(std::string_view ability, std::string_view hashKey, double origValue,
                                           bool isInt) const {
    if (ability.empty() || hashKey.empty() || grade < 0 || origValue == 0) return 0;
    // Must come before the division by grade below.
    if (grade == 0) return origValue;

    double spread = ConfigDoubleData::GetInstance()->GetConfig("build_random_config_" + std::string(ability));
    // A configured value of -1 counts as no spread, which leaves the stat at origValue.
    if (spread == -1) spread = 0;
    // The stat's place in ABILITY_INDEX gives each stat its own seed. Reordering that list or
    // changing textHash would change the values of equipment that players already own.
    const int32_t seed = textHash(hashKey) + ProjectConfig::ABILITY_INDEX.indexOf(ability);
    const int32_t draw = SubtractiveRandom(seed).next(grade);
    // The top draw, grade - 1, keeps the full value, and each step below takes off an equal part.
    // With spread 0.2, value 100 and grade 5, a step is 4: draw 2 gives -8, so 92, and draw 0
    // gives 84.
    double delta = spread * origValue / grade * (draw - grade + 1);
    // With a positive spread both branches round towards zero, so whole stats lose the smaller
    // amount: -7.5 becomes -7.
    if (isInt) delta = origValue >= 0 ? std::ceil(delta) : std::floor(delta);
    return delta + origValue;
}

bool BuildData::HasBuildID(int buildID, int buildID_suffix, bool zeroIsRandom) {
    // With zeroIsRandom, a 0 in either place also counts: (0, -1) is true then, and (-1, -1) is
    // still false.
    return buildID > 0 || buildID_suffix > 0 || (zeroIsRandom && (buildID == 0 || buildID_suffix == 0));
}

std::string BuildData::GetPrefixName(int buildID, int buildID_suffix) const {
    if (buildID_suffix == buildID) buildID_suffix = 0;  // the same word is said once
    std::string text = Caption::Get("2_lobby_build_prefix_combine");
    const auto fill = [&](std::string_view placeholder, int id) {
        const Row build = GetDataInfo(id);
        if (id <= 0 || build) text = replaceAll(text, placeholder, build ? build->GetName() : "");
    };
    fill("{0}", buildID);
    fill("{1}", buildID_suffix);
    // Uses the suffix as changed above, so two equal ids give one name and no joining tag.
    const bool both = buildID > 0 && buildID_suffix > 0;
    text = replaceAll(text, "{2}", both ? Caption::Get("2_lobby_build_prefix_combine_tag") : "");
    return Caption::Get("2_lobby_build_hasTag", text);
}

bool BuildData::SetPrefixName_byID(const Ref<UILabel>& origName, const Ref<UILabel>& prefixLabel, int buildID,
                                   int buildID_suffix, bool zeroIsRandom) const {
    if (!prefixLabel) return false;
    const std::string text = GetPrefixName(buildID, buildID_suffix);
    // Wraps the text that the label holds now, so origName must be set to the bare name before
    // each call; a second call would wrap it again.
    if (origName && HasBuildID(buildID, buildID_suffix, zeroIsRandom))
        origName->text(Caption::Get("2_lobby_build_hasTag", origName->text()));
    prefixLabel->text(text.empty() ? "" : Caption::Get("2_lobby_build_hasTag", text));
    prefixLabel->object().active(!text.empty());
    return !text.empty();
}

bool BuildData::SetPrefixName_byAsset(const Ref<UILabel>& origName, const Ref<UILabel>& prefixLabel,
                                      const Shared<Asset>& equip) const {
    if (!prefixLabel) return false;
    if (equip)
        return SetPrefixName_byID(origName, prefixLabel, equip->GetAttribute(AttributeKey::Equip::buildID),
                                  equip->GetAttribute(AttributeKey::Equip::buildID_suffix), false);
    // Without a piece the label is emptied and hidden, so one that is used again does not keep the
    // old affix.
    prefixLabel->text("");
    prefixLabel->object().active(false);
    return false;
}
