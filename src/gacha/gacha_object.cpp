/*
 * Plays the reveal of one card, from a light clip to the full picture. Setup starts the clip,
 * opens the picture behind a cover and switches off what comes later; enabling the object then
 * lights as many steps as Level says. Wait stops the clip and either stays there, at levels 3 and
 * 4, or goes on by itself to ShowCG. That starts the coroutine which uncovers the picture, then
 * shows the brand and at last the continue button.
 */
#include "gacha/gacha_object.h"

#include "engine/motion/animation_player.h"
#include "engine/toolkit/ui_tally.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(GachaBrand)
DEFINE_COMPONENT(GachaObject)

using Pause = ::Wait;

void GachaBrand::Setup(const CardData::Row& card) {
    StarGrid->count(card->rare);
    Title->text(card->GetTitle());
    Name->text(card->GetName());
}

// A rarity of 4, 5 or 6 gives level 2, 3 or 4; anything lower gives 1, and 7 or more goes back to
// 2.
static int levelOf(int rare) {
    if (rare < 4) return 1;
    return rare > 6 ? 2 : rare - 2;
}

void GachaObject::Setup(const CardData::Row& cardInfo, bool isFirstGacha, Callback<> cb) {
    constexpr float kShort = 6.8f;  // where the clip begins after the first
    endCallback = std::move(cb);
    Level = levelOf(cardInfo->rare);
    gachaAnimation->add(gachaClip, "gachaClip");
    gachaAnimation->play("gachaClip", isFirstGacha ? 0 : kShort);
    const auto card = ClientData::instance->myCards.find([&](const auto& own) { return own->id == cardInfo->id; });
    cgObject = CharacterCardCG::Open(cardInfo, card, CG);
    infoAnimation->stop();
    infoBrand->Setup(cardInfo);
    infoBrand->SwitchState(false);
    for (Object* const later : {&*L2, &*L3, &*L4, &*Jen, &*explosion, &*Blank, &*continueBtn}) later->active(false);
    TweenAlpha::Begin(*UI_fade, 0, 1);
    // Comes after Level is set, because onEnabled reads it and switches the object off again while
    // it is 0.
    object().active(true);
}

void GachaObject::onEnabled() {
    int step = 0;
    // At level 2 the first two steps are lit and the others put out.
    for (Object* const light : {&*Step1, &*Step2, &*Step3, &*Step4}) light->active(step++ < Level);
    if (Level == 0) object().active(false);
}

void GachaObject::Wait() {
    gachaAnimation->stop();
    L2->active(true);
    if (Level > 2) {
        (Level == 3 ? L3 : L4)->active(true);
        Jen->active(true);
        return;
    }
    explosion->active(true);
    callLater("blank", 0.2, [this] {
        Blank->active(true);
        ShowCG();
    });
}

void GachaObject::ShowCG() {
    Jen->active(false);
    startTask(showPicture());
}

// She comes a little nearer while the land behind her draws back, and so on.
static void drift(Object& part, float size, float shift) {
    constexpr float kSeconds = 5;
    // Read before the part is moved, since they are the far end of the swing: with 0.9 and -20 it
    // starts at nine tenths of its size, 20 off in y, and swings to its own place and back.
    const Vec3 place = part.position(), scale = part.scale();
    part.position(place + Vec3{0, shift, 0});
    part.scale(scale * size);
    for (Tweener* const tween :
         {(Tweener*)&TweenPosition::Begin(part, kSeconds, place), (Tweener*)&TweenScale::Begin(part, kSeconds, scale)})
        tween->repeat = Tweener::Repeat::PingPong, tween->ease = Ease::InOutSine;
}

Routine GachaObject::showPicture() {
    constexpr float kFade = 0.35f;
    if (Level > 2) {
        // The lower levels had their explosion in Wait, before the blank; these get it here, after
        // the tap.
        explosion->active(true);
        co_await Pause::seconds(0.2);
    }
    L3->active(false), L4->active(false);
    if (cgObject && cgObject->myUnitSprite) {
        drift(cgObject->myUnitSprite->object(), 0.9f, -20);
        if (cgObject->bgTexture) drift(cgObject->bgTexture->object(), 1.1f, 20);
        co_await Pause::seconds(kFade);
    }
    co_await TweenAlpha::Begin(*UI_fade, kFade, 0);
    infoAnimation->play();
    co_await Pause::seconds(1);
    infoBrand->SwitchState(true);
    co_await Pause::seconds(0.5);
    continueBtn->active(true);
}
