// Several reveals, one after the other.
#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "core/cv_manager.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "core/video_controller.h"
#include "engine/text/number.h"
#include "gacha/gacha.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/char_event_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_reward_res.h"
#include "ui/tutorial/tutorial_system.h"

// The state of one whole run. PlayNext hands it to each page it opens and PlayEnd gives it back to
// PlayNext, so the place in the list outlives the single page.
struct Gacha::Sequence {
    List<Reward> rewards;
    Text bundle, asset;
    Callback<> done;
    float filmSeconds;  // before each reveal; 0: none
    // One before the first reward, because PlayNext steps forward before it reads.
    int at = -1;
};

void Gacha::Play(const List<Reward>& rewards, Text bundle, Text asset, Callback<> done, float filmSeconds) {
    PlayNext(New<Sequence>(rewards, std::move(bundle), std::move(asset), std::move(done), filmSeconds));
}

// Opens the next reward that can be shown and returns; the loop goes on only when PlayEnd of that
// page calls again. Rewards without data and pages without a Gacha are logged and stepped over, so
// done is reached even if none could be shown.
void Gacha::PlayNext(const Shared<Sequence>& all) {
    while (++all->at < all->rewards.count()) {
        const Reward& reward = all->rewards[size_t(all->at)];
        const auto info = SerialDataInfo::GetDataInfoByID(reward.id);
        if (!info) {
            logWarning("Cannot find info at: " + toText(reward.id));
            continue;
        }
        const bool isMemory = info->cardType != int(CardData::Type::Unit);
        const Text bundle = isMemory ? Text(ProjectConfig::MEMORYCARD_ANIMATE_BUNDLE) : all->bundle;
        const Text asset = isMemory ? Text(ProjectConfig::MEMORYCARD_ANIMATE_ASSET) : all->asset;
        const Ref<Object> page = LobbyMode::OpenUI(bundle, asset, false, false);
        Gacha* const reveal = page ? page->get<Gacha>() : nullptr;
        if (!reveal) {
            logWarning("Cannot attach Gacha script.");
            continue;
        }
        // Asked first, so that the music runs on through the reveals instead of starting anew with
        // each.
        if (MusicManager::current != ProjectConfig::MUSIC_GACHA_ANIMATE)
            MusicManager::play(ProjectConfig::MUSIC_GACHA_ANIMATE, 0, 0);
        List<Shared<Stuff>> drawn = kEmpty;
        for (const Reward& one : all->rewards) drawn.add(one.stuff);
        reveal->sequence = all;
        reveal->isNew = UIRewardRes::IsNewCard(*reward.stuff, drawn);
        reveal->Setup(reward, info);
        // Counted from 1 for the player: the first of ten has at 0 and is told as 1 of 10. Rewards
        // that were stepped over still count.
        reveal->progress->text(Caption::Get("3_gacha_progress", all->at + 1, all->rewards.count()));
        reveal->skipBtnObj->active(!TutorialSystem::InTutorial());
        current = reveal;
        // Without a film the page appears at once. With one it is left to the delayed call, whose
        // name SkipAll uses to cancel it.
        if (all->filmSeconds <= 0) return page->active(true);
        VideoController::Open("video", "gacha");
        reveal->callLater("film", all->filmSeconds, [reveal] {
            VideoController::Close();
            reveal->object().active(true);
        });
        return;
    }
    all->done();
}

void Gacha::PlayEnd() {
    if (step != Step::Complete) return;
    // Set before anything else, so that a second call while the story runs does not move the
    // sequence on twice.
    step = Step::Hidden;
    const auto next = On(this, [this] {
        DisableUI();
        PlayNext(sequence);
    });
    const auto story = isFragment ? nullptr : CharEventData::GetInstance()->GetStartedEvent(info->id);
    // Without a story that may be shown the next reveal follows at once; otherwise next is handed
    // to the story event, and this page stays until it is called.
    if (!story || !ProjectConfig::SHOW_CARD_FIRST_EVENT || !story->MayBeShown()) return next();
    LobbyMode::TriggerEvent(story->eventName, story->GetOutline(), next, false, -1, -1);
}

Ref<Gacha> Gacha::current;

void Gacha::SkipCurrent() {
    if (current && !TutorialSystem::InTutorial()) current->SkipAll();
}

void Gacha::SkipAll() {
    // Has to be cancelled, or the call would switch the page on again after it was closed. The
    // rewards that are left get no reveal; done is called straight away.
    cancelCall("film");
    VideoController::Close();
    DisableUI();
    sequence->done();
}

void Gacha::DisableUI() {
    CVManager::GetManager()->Stop();
    if (const auto special = LobbyMode::instance->GetUI("gachaprefab", "GachaMaxSpecial")) special->active(false);
    object().active(false);
}
