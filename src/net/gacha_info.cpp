/*
 * Supplies a banner's texts, price and draw animation, with a default where the banner names no
 * animation.
 */
#include "net/gacha_info.h"

#include "core/caption.h"
#include "core/language_loader.h"
#include "core/project_config.h"
#include "shop/cashier_data.h"

DEFINE_RECORD(GachaHint)
DEFINE_RECORD(GachaInfo)
DEFINE_RECORD(GachaRateInfo)

Text GachaInfo::gachaAnimBundle() const {
    // Bundle and asset fall back separately, so a banner that sets one must suit the default of
    // the other.
    return gachaAnimBundle_.empty() ? Text(ProjectConfig::CARD_ANIMATE_BUNDLE) : gachaAnimBundle_;
}
Text GachaInfo::gachaAnimAsset() const {
    return gachaAnimAsset_.empty() ? Text(ProjectConfig::CARD_ANIMATE_ASSET) : gachaAnimAsset_;
}

std::string GachaInfo::GetName() const { return LanguageLoader::GetInstance()->GetCaption(name); }
std::string GachaInfo::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }
std::string GachaInfo::GetCurreny() const { return Caption::Get("2_cashier_currency@"); }

// A productID without an entry in CashierData gives -2; otherwise the entry decides.
float GachaInfo::GetPrice() const {
    const auto price = CashierData::GetInstance()->GetPriceByProductID(productID);
    return price ? price->GetPrice() : -2;
}
