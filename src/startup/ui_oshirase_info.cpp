/*
 * Fetches the operator's notices whenever the page is enabled, lists their banners and shows the
 * clicked notice in full. The reply is stored in OshiraseData, from which RefreshUI picks those
 * for the player's language and sorts them. A banner's click climbs to the page, which moves the
 * mark and starts the coroutine that fills a new copy of the template. A failed fetch closes the
 * page, and closing lets UIPopManager go on.
 */
#include "startup/ui_oshirase_info.h"

#include <algorithm>

#include "core/client_config.h"
#include "core/download_img_manager.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/scene/component_of.h"
#include "net/player_replies.h"
#include "net/server_api.h"
#include "net/web_view_param.h"
#include "ui/dialogs/ui_pop_manager.h"

DEFINE_COMPONENT(UIOshiraseCaption)
DEFINE_COMPONENT(UIOshiraseBanner)
DEFINE_COMPONENT(UIOshiraseInfo)

void UIOshiraseCaption::Setup(const OshiraseData::Information& notice) {
    Caption->text(notice.GetCaption());
    TimeLabel->text(notice.date.empty() ? "" : notice.GetDate().toText("yyyy/MM/dd"));
    Info->text(notice.GetInfo());
    Tex->object().active(!notice.imageURL.empty());
    // Both sizes must be above zero: with 600 by 0 the texture keeps the template's width as well
    // as its height.
    if (notice.image_width > 0 && notice.image_height > 0) {
        Tex->width(float(notice.image_width));
        Tex->height(float(notice.image_height));
    }
    DownloadImgManager::GetInstance()->DownloadImg(notice.imageURL, Tex, nullptr, true);
}

void UIOshiraseBanner::Setup(Shared<OshiraseData::Information> notice) {
    Info = std::move(notice);
    SwitchClickState(false);
    DownloadImgManager::GetInstance()->DownloadImg(Info->bannerURL, Tex, nullptr, true);
}

void UIOshiraseBanner::OnClickBanner() { object().getInParents<UIOshiraseInfo>()->ClickBannerCallback(*this); }

static bool takeNotices(const Text& json) {
    // Empty content becomes an empty JSON array, so having no notices counts as success. A
    // FormatError is logged and turned into false, on which the caller closes the page.
    try {
        const auto reply = json::read<Shared<APIData::WebviewContentResult>>(json);
        OshiraseData::GetInstance()->SetDataInfo(reply->webcontent.empty() ? "[]" : reply->webcontent);
        return true;
    } catch (const FormatError& e) {
        return logWarning("The notices cannot be read: " + std::string(e.what())), false;
    }
}

void UIOshiraseInfo::onEnabled() {
    // The template itself stays hidden; show() activates its copies.
    InfoObj->active(false);
    SetLoading(true);
    ServerAPI::GetWebviewContent(int(WebViewParam::type::oshirase), int(WebViewParam::state::correct_time),
                                 On(this, [this](ServerAPI::Response response) {
                                     ServerAPI::ProcessResponse(response, On(this, [this](bool ok, const Text& json) {
                                                                    if (!ok || !takeNotices(json)) return Close();
                                                                    SetLoading(false);
                                                                    startTask(RefreshUI());
                                                                }));
                                 }));
}

Routine UIOshiraseInfo::RefreshUI() {
    const int language = ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language);
    List<Shared<OshiraseData::Information>> notices = kEmpty;
    // A null list of languages admits the notice for everybody; otherwise it must contain the
    // player's language.
    for (const auto& notice : OshiraseData::GetInstance()->GetDataInfos())
        if (notice->allowedLangIds == nullptr || notice->allowedLangIds.contains(language)) notices.add(notice);
    // Highest order first: 1, 5, 5 becomes 5, 5, 1, and the stable sort leaves the two fives in
    // the order they had.
    std::ranges::stable_sort(notices.items(), std::greater(), [](const auto& notice) { return notice->order; });

    BannerView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await BannerView->ShowList<UIOshiraseBanner>(
        notices, [](int, const auto& notice, UIOshiraseBanner& banner, bool&) { banner.Setup(notice); });
    // Without notices there is no banner 0 to fetch. Otherwise the first one is opened as if the
    // player had clicked it, which also marks it.
    if (notices.empty()) co_return;
    componentOf<UIOshiraseBanner>(BannerView->GetObject(0)->object()).OnClickBanner();
}

void UIOshiraseInfo::ClickBannerCallback(UIOshiraseBanner& newClick) {
    // Unmarking comes before marking, so a second click on the same banner switches it off and on
    // again and leaves it marked.
    if (lastClick) lastClick->SwitchClickState(false);
    lastClick = newClick;
    newClick.SwitchClickState(true);
    startTask(show(newClick.Info));
}

Routine UIOshiraseInfo::show(Shared<OshiraseData::Information> notice) {
    // Destroys the copy made for the previous notice, so that one at a time hangs in the view.
    if (shown) shown->destroy();
    shown = InfoObj->copy(InfoView->object());
    shown->active(true);
    componentOf<UIOshiraseCaption>(*shown).Setup(*notice);
    co_await Wait::frame();  // until it has its height
    InfoView->resetPosition();
}

// The next opening fetches them anew.
void UIOshiraseInfo::Close() {
    object().destroy();
    UIPopManager::GetInstance()->TriggerPOPUI("announcement");
}
