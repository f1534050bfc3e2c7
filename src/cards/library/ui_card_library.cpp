#include "cards/library/ui_card_library.h"

#include "cards/library/ui_card_library_ability_object.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"

DEFINE_COMPONENT(UICardLibrary)

Shared<Card> UICardLibrary::StandInFor(const CardData::Information& row) {
    return New<Card>("", row.id, row.rare, 0, 0, row.cardType);
}

Shared<Card> UICardLibrary::CardOf(const CardData::Information& row) {
    const auto own = ClientData::instance->myCards.find([&](const auto& card) { return card->id == row.id; });
    return own ? own : StandInFor(row);
}

void UICardLibrary::Setup(const Shared<Card>& shown, bool isMet, Callback<int> open) {
    open_ = std::move(open);
    // With the stars that everybody finds it with.
    const auto found = shown->Clone().as<Card>();
    // Only the clone is changed, since shown may be the player's own card; the ability lines below
    // still get the real progress.
    found->rare = CardData::GetInstance()->GetDataInfo(shown->id)->rare;
    card->Setup(0, found, nullptr, nullptr, "");
    card->cardFace->SetImgColor(isMet ? kWhite : Color::bytes(74, 66, 112, 224));
    if (!isMet) card->stuffName->text(Caption::Get("2_lobby_library_notMet"));
    libraryAbilityObject->ShowCurrent(shown);
}

void UICardLibrary::Open() { open_(card->id); }
