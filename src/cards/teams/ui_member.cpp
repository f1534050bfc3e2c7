/*
 * Shows one place of a team and passes taps to the UITeam among its parents, which it looks up
 * when needed rather than storing it. Show fills or empties the place, and the card it keeps is
 * the one that a long press opens.
 */
#include "cards/teams/ui_member.h"

#include "cards/chara_profile.h"
#include "cards/teams/ui_team_for_normal.h"
#include "cards/ui_card.h"
#include "engine/toolkit/ui_label.h"
#include "engine/tween/tweener.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"

DEFINE_COMPONENT(UIMember)

void UIMember::Show(const Shared<Card>& shown, const Shared<UserInfo>& owner) {
    // Compares asset ids, so redrawing the same card does not replay the entrance.
    const bool isNew = shown && (!myCard || myCard->assetID != shown->assetID);
    myCard = shown;
    emptyView->active(!shown);
    if (!shown) return card->object().active(false);
    const UITeam* const page = object().getInParents<UITeam>();
    if (page) card->SetAreaQuestIDForBonus(page->areaID, page->questID);
    card->Setup(0, shown, nullptr, owner, "");
    const bool hasQuest = page && (page->areaID != -1 || page->questID != -1);
    if (!hasQuest || owner) card->bonusIconHint->active(false);  // a lent one brings no bonus
    if (isNew) entrance->restart();
}

void UIMember::Exchange() {
    if (UITeam* const page = object().getInParents<UITeam>()) page->ClickMember(*this);
}

void UIMember::OnLongPress() {
    const UITeam* const team = object().getInParents<UITeam>();
    // A helper's card is not among the owned ones, so it opens no page.
    if (!team || !myCard || !ownedCard(myCard->assetID)) return;
    const auto page = isCard ? LobbyMode::GetCharaProfileUI() : LobbyMode::GetMemoryCardProfileUI();
    if (!page) return;
    // Copied first: removing the free places from the page's own list would shift its members.
    List<Text> others = (isCard ? team->memberList : team->memoryCardList).copy();
    others.removeIf([](const Text& id) { return id.empty(); });
    page->InitialData(myCard->assetID, others, false);
    page->isPreparingBattle = object().getInParents<UITeamForNormal>() != nullptr;
    page->Open();
}
