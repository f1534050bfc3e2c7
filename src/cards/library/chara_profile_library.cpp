/*
 * Draws the page of a card that the player may not own. Show() drives it: PresetCard finds the
 * data for id_ and builds a card at its highest level, from which numbers, skills and tabs are
 * drawn. The player's own copy, if there is one, is kept beside it for the limit of the picture
 * and for the stories. Paging just changes id_ and redraws, so InitialData must set the ID and the
 * list before the page opens.
 */
#include "cards/library/chara_profile_library.h"

#include "cards/library/ui_card_library_ability_object.h"
#include "cards/ui_skill_info.h"
#include "cards/ui_story_card.h"
#include "core/caption.h"
#include "core/language_loader.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/char_gossip_data.h"
#include "masterdata/char_info_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/controls/ui_toggle.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(CharaProfileLibrary)

// --- The way in and through

void CharaProfileLibrary::InitialData(int cardID, const List<int>& idList, bool isEnemy, bool fromLibrary,
                                      Callback<> closed) {
    id_ = cardID, idList_ = idList, isEnemy_ = isEnemy, fromLibrary_ = fromLibrary;
    closeCB = std::move(closed);
}

void CharaProfileLibrary::ShowDetail(const Shared<Asset>& thing, const List<int>& idList, Callback<> closed) {
    InitialData(thing->id, idList, false, false, std::move(closed));
    Open();
}

void CharaProfileLibrary::onEnabled() {
    CharaProfile::onEnabled();
    // Clears what an earlier visit left, so that the page opens on the tab about the character.
    for (const auto& tab : {abilityToggle, skillToggle, kizunaBtn, taskToggle}) tab->value(false);
    aboutToggle->value(true);
    ShowTab(), ShowAbout();  // tabs that are only now coming up tell nobody
}

void CharaProfileLibrary::ShowAbout() { about->active(aboutToggle->value()); }

// Missions that are shown keep themselves fresh: opened again, they ask the server, whose reply leads here again.
void CharaProfileLibrary::ShowMissions() {
    if (taskToggle->value() && taskPanel->object().active() && taskPanel->libraryCard() == id_) return;
    // Closed before the setup and opened after it, so that a panel still showing another card
    // starts anew with the right ID.
    taskPanel->object().active(false);
    if (!taskToggle->value() || !taskToggle->object().active()) return;
    taskPanel->SetupLibrary(id_);
    taskPanel->object().active(true);
}

void CharaProfileLibrary::page(int step) {
    const int next = neighbour(idList_.count(), idList_.indexOf(id_), step);
    // A negative index means there is no card to turn to, and the page stays as it is.
    if (next < 0) return;
    id_ = idList_[size_t(next)];
    RefreshUI();
}

// The card is shown at its best, its picture as far as the player has come.
int CharaProfileLibrary::ownLimit() const { return !isMemory() ? card->limit : ownCard_ ? ownCard_->limit : 0; }

// Leaves cardInfo null for an unknown ID and ownCard_ null for a card the player does not have;
// users of either must check.
void CharaProfileLibrary::presetRow() {
    cardInfo = CardData::GetInstance()->GetDataInfo(id_);
    ownCard_ = ClientData::instance->myCards.find([this](const auto& card) { return card->id == id_; });
}

// As strong as it can get.
void CharaProfileLibrary::PresetCard() {
    presetRow();
    UpdatePrevNextBtn(idList_.count());
    // Without data no card can be built; Show() makes the same check and closes the page.
    if (!cardInfo) return;
    card = New<Card>("", id_, cardInfo->rareMax(), cardInfo->limit, 0, cardInfo->cardType);
    // The card already has its highest rarity and limit here, because GetMaxLevel is given the
    // card to work out the level.
    card->SetLevel(CardData::GetInstance()->GetMaxLevel(card, true), cardInfo);
    bestLevel->text(Caption::Get("2_lobby_library_best", card->GetLevel(cardInfo)));
}

// --- Drawing

Routine CharaProfileLibrary::Show() {
    PresetCard();
    // The page needs both the card's data and the character's, which showCharacter reads without
    // checking again.
    if (!cardInfo || !CharInfoData::GetInstance()->GetDataInfo(cardInfo->libraryInfo)) co_return Close();
    UpdateAbilityUI();
    UpdateFavoriteUI();
    showResistances();
    const Task figureAndLists = startTask(ShowDefaultInfo());  // they take some frames, all else is there at once
    offerTab(*skillToggle, !skillsToLearn(*cardInfo, card->limit).empty());
    offerTab(*kizunaBtn, !storiesToTell(id_).empty());
    showCharacter();
    uiCardLibraryAbilityObject->ShowMax(card);
    gossipBtn->active(fromLibrary_ && !isEnemy_ && !CharGossipData::GetInstance()->GetDataInfos(id_).empty());
    // Missions are offered just for foes that have some. This precedes ShowMissions, which looks
    // at whether the tab is active.
    offerTab(*taskToggle, isEnemy_ && !TaskData::GetInstance()->GetLibraryTaskDataInfos(id_).empty());
    ShowMissions();
    // Show() ends only when the figure and the lists are there too.
    co_await figureAndLists;
}

// A fact may name a caption or carry its translations, like what the server says.
static Text fact(const Text& text) { return text.empty() ? "–" : LanguageLoader::ProcessString(text); }

void CharaProfileLibrary::showCharacter() {
    const auto info = CharInfoData::GetInstance()->GetDataInfo(cardInfo->libraryInfo);
    // The main character has the player's own birthday; others, or a missing profile, use the date
    // in the character's data.
    const Shared<UserInfo> player = cardInfo->isMain ? ClientData::instance->myProfile : nullptr;
    const int month = player ? player->birthMonth : info->birthMonth, day = player ? player->birthDay : info->birthDay;
    Name->text(cardInfo->GetName() + " " + info->GetLastName());
    base_birthday->text(CharInfoData::GetBirth(1, month, day));  // the date in figures would only say it again
    base_birthplace->text(fact(info->birthPlace));
    base_camp->text(fact(info->camp));
    base_favorate->text(fact(info->favorite));
    base_hate->text(fact(info->hate));
    base_voice->text(info->voice.empty() ? fact("") : Caption::Get("2_lobby_system_Library_cv", fact(info->voice)));
    // An owned card tells its story as far as the player has it, except among foes. Otherwise a
    // fresh card with its initial rarity and limit 0 stands in, not the one at its best.
    showStory(ownCard_ && !isEnemy_ ? ownCard_ : New<Card>("", id_, cardInfo->rare, 0, 0, cardInfo->cardType));
    // Copies the text of base_info, so it has to follow showStory.
    base_story->text(base_info->text());
}

Routine CharaProfileLibrary::UpdateSkillList() {
    skillScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await skillScrollView->ShowList<UISkillInfo>(
        skillsToLearn(*cardInfo, card->limit),
        On(this, [this](int i, CardData::CardSkillLimited skill, UISkillInfo& row, bool&) {
            // No callback is passed, so a row here has no way into training.
            row.Setup(card, cardInfo, skill, i, true, nullptr);
        }));
}

Routine CharaProfileLibrary::UpdateStoryList() {
    // An owned card outside the foes' library is shown with its own state; else the page's card
    // takes its place.
    const bool notOwn = !ownCard_ || isEnemy_;
    storyScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await storyScrollView->ShowList<UIStoryCard>(
        storiesToTell(id_), On(this, [this, notOwn](int, const Story& story, UIStoryCard& row, bool&) {
            bool canHint = false;
            // Stories are played through tell, which sends no report and so brings no reward, and
            // no callback for unlocking is given.
            row.Setup(story, notOwn ? card : ownCard_, &tell, nullptr, canHint, notOwn);
            row.SetupUID(format("{0:000}_{1}", story->order, story->id));
        }));
}
