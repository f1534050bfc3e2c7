// The bond between player and card, and the gifts that deepen it.
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "items/item_selector_kizuna.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/stuff.h"
#include "net/use_item_cache.h"
#include "ui/counters/exp_animation.h"
#include "ui/dialogs/ui_pop_up.h"

void CharaProfile::UpdateKizunaValue() {
    const int total = card->GetAttribute(AttributeKey::Card::kizuna);
    kizunaAbility->text(card->GetAttributeExtraAbility(AttributeKey::Card::kizuna).GetAbilityString());
    if (kizuna_exp) {
        kizuna_exp->Setup(total, lastKizuna < 0 ? 0 : total - lastKizuna, kizuna_curve(), kizuna_max());
        if (kizuna_exp->object().isActiveInScene()) kizuna_exp->UpdateUI();
    }
    lastKizuna = total;
    if (!kizunaItemPanel) return;
    kizunaItemPanel->charData = cardInfo;
    kizunaItemPanel->charInfo = CharInfoData::GetInstance()->GetDataInfo(cardInfo->libraryInfo);
    kizunaItemPanel->isFull = ExpCurveData::GetInstance()->GetLevelByExp(total, kizuna_curve()) >= kizuna_max();
    kizunaItemPanel->Initialize(On(this, [this](const Shared<Item>& item) { ClickKizunaItemCB(item); }));
}

void CharaProfile::ClickKizunaItemCB(const Shared<Item>&) {
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("uipop_prefabDoesntExsist"), nullptr);
}
