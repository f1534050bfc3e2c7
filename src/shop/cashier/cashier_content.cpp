/*
 * Shows one product with its name, icon or banner, limit and contents. Setup keeps the product and
 * draws it at once if the component is on; otherwise onEnabled does so later. A refresh through
 * keepFresh redraws just the rows, not the name or the banner. The rows go into the scroll view,
 * the table or both, depending on which of them is there.
 */
#include "shop/cashier/cashier_content.h"

#include "core/file_manager.h"
#include "engine/text/text_tools.h"
#include "shop/cashier/cashier_card.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/rare_ground.h"
#include "ui/tiles/ui_stuff.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(CashierContent)

void CashierContent::Setup(const Shared<CashierData::Product>& what) {
    product = what;
    if (isOn()) onEnabled();
}

void CashierContent::onCreated() {
    keepFresh(*this, [this] {
        if (product) showContents();
    });
}

void CashierContent::onEnabled() {
    if (!product) return;
    const std::string name = product->GetName();
    // Removes both the two characters backslash and n, as written in data, and real line breaks.
    prod_name->text(replaceNewLine ? replaceAll(replaceAll(name, "\\n", ""), "\n", "") : name);
    prod_limit->text(CashierCard::limitOf(*product));
    SerialDataInfo::GetSprite(prod_icon, product->atlasName, product->iconName);
    constexpr int kFirstColour = 2, kColours = 4;
    // Gives 2 to 5 in turn: order 1 gives 2, order 4 gives 5, order 5 gives 2 again. Adding
    // kColours - 1 instead of taking 1 away keeps order 0 from a negative remainder; it gives 5.
    showRareGround(ground, kFirstColour + (product->order + kColours - 1) % kColours);  // neighbours differ
    // Comes after the icon is set, since a banner turns the icon off.
    showBanner(*product);
    scrollView->about(nullptr);
    showContents();
}

void CashierContent::showContents() {
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    if (scrollView)
        startTask(scrollView->ShowList(
            product->products, [](int i, const Shared<ProductContent>& content, BaseScrollViewObject& row, bool&) {
                showContent(i, content, row.object());
            }));
    if (table)
        startTask(table->ShowListWitchInfo(
            product->products, [](int i, const Shared<ProductContent>& content, BaseUITableObject& row, bool& isShown) {
                showContent(i, content, row.object());
                isShown = true;
            }));
}

void CashierContent::showBanner(const CashierData::Product& product) {
    // The component may be given another product, so the former picture goes before a new one is
    // opened.
    if (banner_tmp) banner_tmp->destroy();
    banner_tmp = product.prefab_bundle.empty() || product.prefab_asset.empty()
                     ? nullptr
                     : FileManager::OpenUI(product.prefab_bundle, product.prefab_asset, banner, true);
    banner->active(banner_tmp != nullptr);
    if (banner_tmp) prod_icon->object().active(false);
}

void CashierContent::showContent(int index, const Shared<ProductContent>& content, const Object& row) {
    // A row is either an amount or a tile, told apart by the component it carries. One with
    // neither cannot show anything and raises an error.
    if (UIStuff* const amount = row.get<UIStuff>()) return amount->Setup(*content, true);
    UITemplateCard* const tile = row.get<UITemplateCard>();
    if (!tile) throw GameError("the contents of products need tiles");
    tile->Setup(index, content, nullptr, "");
    tile->bonusIconHint->active(content->bonus_tag);
}
