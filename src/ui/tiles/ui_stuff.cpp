/*
 * Fills a tile with the picture, rarity, amount and owned number of one id. The overloads with
 * data store it and draw at once if needInitial is set; otherwise onEnabled draws it, as long as
 * isSetup is false. An id without data empties the tile through Clear, which also takes isSetup
 * back, so the next enabling tries again.
 */
#include "ui/tiles/ui_stuff.h"

#include "engine/text/format.h"
#include "lobby/command_manager.h"
#include "masterdata/item_data.h"
#include "masterdata/qualification_data.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/tiles/rare_ground.h"

DEFINE_COMPONENT(UIStuff)

void UIStuff::Setup(const Stuff& data, bool needInitial) {
    id = data.id, amount = data.amount;
    if (needInitial) Setup();
}

void UIStuff::Setup(const Shared<Asset>& owned, StuffCallback click, StuffCallback press, bool needInitial) {
    // The asset must not be null, as its id is read here. A single asset counts as an amount of 1.
    asset = owned, id = owned->id, amount = 1;
    clkCB = std::move(click), pressCB = std::move(press);
    if (needInitial) Setup();
}

void UIStuff::Setup() {
    const auto info = SerialDataInfo::GetDataInfoByID(id);
    if (!info) return Clear();
    using Type = SerialDataInfo::Type;
    const Type type = info->GetDataType();
    const bool asCard = cardIcon && (type == Type::CARD || type == Type::EQUIPMENT);
    cardIcon->object().active(asCard), stuffIcon->object().active(!asCard), stuffIcon_small->object().active(false);
    info->GetSprite(asCard ? cardIcon : stuffIcon);
    const auto item = info.as<ItemData::Information>();
    if (item) item->GetSmallSprite(stuffIcon_small);
    info->GetTexture(stuffTexture);
    info->GetBorder(borderIcon, info->rare);
    showRareGround(ground, info->rare);
    stuffNum->text(type == Type::QUALIFY ? QualificationData::termOf(amount) : Text(format("{0:#,0}", amount)));
    // With disableNumWhenZero, 0 and less are hidden; without it only -1 is, so a 0 can be seen.
    stuffNum->object().active(disableNumWhenZero ? amount > 0 : amount != -1);
    StuffOwnNum->text(toText(int64_t(ClientData::instance->GetAmount(info->id)), "#,0"));
    StuffName->text(info->GetName());
    // Other types get an empty text, which also removes what the tile showed before.
    const bool hasInfo = type == Type::ITEM || type == Type::EQUIPMENT;
    StuffInfo->text(!hasInfo ? "" : (infoNeedName ? "【" + info->GetName() + "】\n" : "") + info->GetInfo());
    // A new description starts at its top, however far the last one was scrolled.
    if (infoView) infoView->resetPosition();
    isSetup = true;
}

void UIStuff::Clear() {
    asset = nullptr, id = amount = -1, isSetup = false;
    for (const auto& icon : {cardIcon, stuffIcon, stuffIcon_small}) icon->object().active(false);
    stuffTexture->object().active(false), starsGrid->active(true);
    for (const auto& label : {stuffNum, StuffOwnNum, StuffInfo}) label->text("");
    SelectThis(false);
}

void UIStuff::onEnabled() {
    if (!isSetup) Setup();
}

void UIStuff::SelectThis(bool on) {
    if (selectorUI) selectorUI->active(on);
}

void UIStuff::ShowInfo() {
    // It is the parent of the label that is switched on, not the label itself.
    if (StuffInfo && StuffInfo->object().parent()) StuffInfo->object().parent()->active(true);
}

void UIStuff::ShowSpeedAccess() {
    constexpr int kFirstCurrency = 10000, kLastCurrency = 10009;  // nobody looks for these
    if (id < kFirstCurrency || id > kLastCurrency)
        CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, id, amount));
}
