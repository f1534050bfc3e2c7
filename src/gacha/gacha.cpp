/*
 * Plays the reveal of one reward as a chain of waits. Setup stores the record, hides what comes
 * later and starts the clip; Show then runs ShowReward, which brings the card or the thing, then
 * its stars and last the plate. The step field keeps the order: Show works only from Hidden,
 * ShowPlate sets Complete, and Tap reads it to choose between skipping the clip, hurrying and
 * ending. The rarity, fixed in Setup, decides the colours, the confetti and the number of stars.
 */
#include "gacha/gacha.h"

#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "core/cv_type.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "core/system_sfx.h"
#include "engine/draw/material.h"
#include "engine/effect/particles.h"
#include "engine/figure/figure.h"
#include "engine/frame/game_clock.h"
#include "engine/motion/animation_player.h"
#include "engine/scene/component_of.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_tally.h"
#include "engine/tween/tween_place.h"
#include "items/equipment/ui_equipment_info.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(Gacha)

static Color colorOf(const char* key, int rare) {
    // The text holds three numbers with commas between them: "255,200,0" gives that colour.
    // "255,200" has no third part, so it is logged and white is used; a fourth part would be
    // ignored.
    const Text text = ConfigStringData::GetInstance()->GetConfig(key + toText(rare));
    const List<Text> parts = split(text, ",");
    int rgb[3] = {};
    const auto isNumber = [&](int i) { return i < parts.count() && parseNumber(parts[size_t(i)], rgb[i]); };
    if (isNumber(0) && isNumber(1) && isNumber(2)) return Color::bytes(rgb[0], rgb[1], rgb[2]);
    logWarning("Particle set color error: " + std::string(key) + toText(rare) + " is \"" + text + "\"");
    return kWhite;
}

void Gacha::Setup(const Reward& what, const Shared<SerialDataInfo>& record) {
    info = record, reward = what.stuff;
    const auto card = info.as<CardData::Information>();
    // An id of 0 or less in the card's record means that nothing stands in for it, so a reward
    // with id 0 does not count as a fragment.
    isFragment = card && card->duplicateItemID > 0 && card->duplicateItemID == reward->id;
    // Draws may bring a card with more stars than it usually has, also one that the player knows.
    rare = reward->rare > 0 ? reward->rare : info->rare;
    step = Step::Hidden, isHurried = false;

    const bool isSpecial = rare > ProjectConfig::SHOW_SPECIAL_RARE_THRESHOLD;
    for (const auto& o : RareObjects) o->active(isSpecial);
    stars->count(0);
    for (Object* const later :
         {&card_sprite->object(), &ui_equip->object(), &target->object(), &*plate, &*NextBtn, &confetti->object()})
        later->active(false);
    SetupColors();
    if (skeletonBook) {
        skeletonBook->skin(isSpecial ? "r3" : "r1");
        skeletonBook->play(0, "idle", false);
    }
    gachaAnimation->play();
}

void Gacha::SetupColors() {
    const Color start = colorOf("3_gacha_lightStart_rare_", rare);
    StarParticle->startColor = start;
    StarParticle->startColor2 = colorOf("3_gacha_lightEnd_rare_", rare);
    // Only the hue changes; a light keeps the alpha it has.
    for (const auto& light : lights) light->color(start.alpha(light->alpha()));
}

void Gacha::Tap() {
    if (step == Step::Complete) return PlayEnd();
    if (step == Step::Opening) isHurried = true;
    if (step == Step::Hidden) gachaAnimation->play("", skipTo);
}

void Gacha::Show() {
    // Later calls do nothing, so one Setup leads to one ShowReward even when a tap has started the
    // clip over from skipTo.
    if (step != Step::Hidden) return;
    step = Step::Opening;
    startTask(ShowReward());
}

Wait Gacha::beat() const {
    constexpr double kBeat = 0.35;
    // The flag is read at each check, so a tap ends the running beat and lets the later ones pass
    // at once, until Setup clears it.
    return Wait::until([this, end = GameClock::time() + kBeat] { return isHurried || GameClock::time() >= end; });
}

Routine Gacha::ShowReward() {
    if (info.as<CardData::Information>()) {
        // ShowCard cheers by itself, when the white shape gives way to the picture. A thing has no
        // such moment, so it is cheered below and gets its beat afterwards.
        co_await ShowCard();
    } else {
        ShowThing();
        Cheer();
        co_await beat();
    }
    co_await ShowStars();
    ShowPlate();
}

void Gacha::ShowThing() {
    // Equipment also goes to the common tile when ui_equip is not set.
    UITemplateCard& tile = ui_equip && info.as<EquipmentData::Information>() ? *ui_equip : *target;
    tile.Setup(0, New<Stuff>(reward), nullptr, "");
    tile.object().active(true);
}

// A white shape first, then who it is.
Routine Gacha::ShowCard() {
    card_sprite->object().active(true);
    co_await card_sprite->Setup_big(info.as<CardData::Information>());
    card_sprite->SetMaterial(Material::byName("Shape"));
    co_await beat();
    card_sprite->SetMaterial(nullptr);
    Cheer();
}

void Gacha::Cheer() {
    constexpr int kUsual = 3;
    flash->restart();
    // 4 stars give a rate of 30, 5 give 60, 6 give 90. For 3 or fewer the product is zero or
    // negative, but then the object stays off.
    confetti->rate = 30 * float(rare - kUsual);
    confetti->object().active(rare > kUsual);
}

Routine Gacha::ShowStars() {
    constexpr int kSpecial = 5;  // from 0: the one that has a show of its own
    for (int i = 0; i < rare; i++) {
        co_await beat();
        stars->count(i + 1);
        componentOf<TweenScale>(stars->object().child(i)).restart();
        SystemSFX::GetInstance()->Play("crown1");
        // Passed only at the sixth star. The wait after it is in plain seconds and does not look
        // at isHurried, so a tap cannot shorten it.
        if (i != kSpecial) continue;
        LobbyMode::OpenUI("gachaprefab", "GachaMaxSpecial", true, false);
        co_await Wait::seconds(1.2);
    }
}

void Gacha::ShowPlate() {
    const auto card = info.as<CardData::Information>();
    nameLabel->text(info->GetName());
    titleLabel->text(card ? card->GetTitle() : info->GetInfo());
    ElemS->object().active(card != nullptr), JobS->object().active(card && card->job >= 0);
    if (card) ElemS->spriteName("C" + toText(card->elem)), JobS->spriteName("c" + toText(card->job));
    newHint->active(card && !isFragment && isNew);
    speech->active(bool(card));
    fragmentHint->active(isFragment);
    if (isFragment) {
        const auto item = SerialDataInfo::GetDataInfoByID(reward->id);
        fragmentLabel->text(Caption::Get("3_gacha_cardToFragment", item ? item->GetName() : "", reward->amount));
    }
    plate->active(true);
    if (card) card_sprite->CV_TriggerSpeak(CVType::stage);
    // From here on a tap calls PlayEnd; without a NextBtn a timer does so too.
    step = Step::Complete;
    NextBtn->active(true);
    if (!NextBtn) callLater("next", 3, [this] { PlayEnd(); });
}
