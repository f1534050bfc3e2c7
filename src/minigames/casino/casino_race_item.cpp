/*
 * Fills one row of the runner list with name, odds and stats, and gives its betting place the
 * runner's id.
 */
#include "minigames/casino/casino_race_item.h"

#include <cmath>

#include "core/caption.h"
#include "masterdata/card_information.h"

DEFINE_COMPONENT(CasinoRaceItem)

void CasinoRaceItem::Setup(const CasinoData::Race& runner, int index) {
    if (const CardData::Row card = CardData::GetInstance()->GetDataInfo(runner.id)) {
        Character->Setup_btChar_skeleton(card);
        TitleText->text(card->GetTitle());
        NameText->text(card->GetName());
    } else {
        TitleText->text("");
        NameText->text(Caption::Get("x_unknow"));
    }
    // Rounded down to two decimals: odds of 2.349 show as 2.34, not 2.35.
    payValue->text(Caption::Get("2_lobby_casino_race_pay_format", std::floor(runner.pay * 100) / 100));
    staValue->text(runner.sta);
    wisValue->text(runner.wis);
    powValue->text(runner.pow);
    lukValue->text(runner.luk);
    Table->ID = toText(runner.id);
    Table->Clear();
    // The index leads, with two digits: row 2 with runner 731 gets "02_731".
    SetupUID(format("{0:00}_{1}", index, runner.id));
}
