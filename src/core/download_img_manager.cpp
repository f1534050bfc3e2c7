/*
 * Brings a picture from an address into a widget, trying memory first, then a file on the device,
 * then the web. DownloadImg starts a routine that enters its request in DownloadImgTable,
 * replacing the widget's earlier one. Whenever the routine has waited, other requests may have
 * come in, so it asks isLatest again before it touches the widget. A routine that has lost its
 * place may still store its picture, but leaves the widget alone.
 */
#include "core/download_img_manager.h"

#include <algorithm>

#include "core/co_routine_hub.h"
#include "core/project_config.h"
#include "engine/files/files.h"
#include "engine/scene/survivor.h"
#include "engine/text/characters.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/web/transfers.h"
#include "masterdata/lang_empty_redirect_data.h"
#include "masterdata/lang_maintain_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"

DEFINE_COMPONENT(DownloadImgManager)

Ref<DownloadImgManager> DownloadImgManager::instance;

Ref<DownloadImgManager> DownloadImgManager::GetInstance() { return survivor(instance); }

std::string DownloadImgManager::GetBannerPath() { return files::folders().persistent + "/banner/"; }

// --- Which picture a widget waits for

void DownloadImgManager::forget(const Ref<UITexture>& container) {
    // Requests whose widget no longer exists are swept out on the same occasion.
    std::erase_if(DownloadImgTable, [&](const Request& r) { return !r.container || r.container == container; });
}
bool DownloadImgManager::isLatest(const Ref<UITexture>& container, const std::string& address) const {
    return container && std::ranges::any_of(DownloadImgTable, [&](const Request& r) {
               return r.container == container && r.address == address;
           });
}
bool DownloadImgManager::IsDownloading(const Ref<UITexture>& container) const {
    return container &&
           std::ranges::any_of(DownloadImgTable, [&](const Request& r) { return r.container == container; });
}

// --- Fetching

namespace {

std::string withPlaceholders(std::string_view url) {
    const auto& server = ClientData::instance->clientInfo;
    const std::string localized = replaceAll(url, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
    // As long as there is no client info, the placeholder of the content server becomes empty.
    return replaceAll(localized, ProjectConfig::KeyWord::CDN, server ? server->CDNDomain : "");
}

std::string inOtherLanguage(std::string_view url) {
    bool hasOther = false;
    const Text tag = LangEmptyRedirectData::GetLangEmptyRedirectTag(LangMaintainData::GetLangTag(), hasOther);
    // The tag is used whether or not hasOther was set; the failed download that asks for it gets
    // one more try either way.
    return replaceAll(url, ProjectConfig::KeyWord::LANGUAGE, tag);
}

void show(const Ref<UIWidget>& widget, bool on) {
    if (widget) widget->object().active(on);
}

Shared<Texture> pictureOf(const Transfer& transfer, std::string_view address) {
    // An error in the transfer gives no picture, which the caller treats like bytes that cannot be
    // read as one.
    return transfer.error().empty() ? Texture::load(transfer.bytes(), address) : nullptr;
}

}  // namespace

// The widget's next picture may be on its way under the same sprite.
void DownloadImgManager::hideUnused(const Ref<UIWidget>& loadingSprite) {
    // A request still in the table keeps its sprite visible, so a routine must forget its own
    // request before calling this.
    const auto uses = [&](const Request& r) { return r.container && r.loadingSprite == loadingSprite; };
    if (std::ranges::none_of(DownloadImgTable, uses)) show(loadingSprite, false);
}

void DownloadImgManager::DownloadImg(Text url, Ref<UITexture> container, Ref<UIWidget> loadingSprite, bool needCache) {
    // On the hub, since the picture may be wanted by the next screen too.
    CoRoutineHub::GetInstance()->startTask(download(std::move(url), container, loadingSprite, needCache));
}

Routine DownloadImgManager::download(Text url, Ref<UITexture> container, Ref<UIWidget> loadingSprite, bool needCache) {
    if (url.empty() || !container) co_return;
    const std::string address = withPlaceholders(url);
    // Forgetting before adding keeps one request per widget, which is what makes isLatest a test
    // for the newest.
    forget(container);
    DownloadImgTable.push_back({container, address, loadingSprite});
    container->object().active(true);
    show(loadingSprite, true);

    Shared<Texture> picture = banner.get(address);
    // The file is named by a hash of the full address, so each language and content server has its
    // own copy.
    const std::string file = GetBannerPath() + toText(textHash(address));
    if (!picture && files::exists(file)) {
        const Shared<Transfer> kept = Transfers::getOwn(file);
        co_await kept;
        picture = pictureOf(*kept, address);
        // Or it would be read, and refused, at every later start.
        if (!picture) guarded([&] { files::remove(file); });
    }
    if (!picture) {
        // Spaces are escaped just for the transfer; the table, the file name and the memory cache
        // keep using the plain address.
        const Shared<Transfer> fetched = Transfers::get(replaceAll(address, " ", "%20"));
        // Whoever scrolls past a thousand rows waits only for the pictures of the last ones.
        co_await Wait::until([this, fetched, container, address] {
            return fetched->done() || (!fetched->hasBegun() && !isLatest(container, address));
        });
        // The wait ended without a result, so the transfer had not begun and the widget wants
        // something else. The newer request may share the sprite, hence no plain hiding.
        if (!fetched->done()) co_return hideUnused(loadingSprite);
        // The file is written even if the widget has moved on meanwhile, so that a later request
        // finds it there.
        picture = pictureOf(*fetched, address);
        // Only what is a picture; a damaged file gives way to it.
        if (picture) guarded([&] { files::writeCache(file, fetched->bytes()); });
    }
    if (!picture) {
        logWarning("download failed: " + address);
        const bool isWanted = isLatest(container, address);
        // The second try gets a url in which the language placeholder is already replaced, so this
        // branch is not taken again and the retries end. The new routine replaces this request in
        // the table itself.
        if (isWanted && url.find(ProjectConfig::KeyWord::LANGUAGE) != url.npos)
            co_return DownloadImg(inOtherLanguage(url), container, loadingSprite, needCache);
        if (isWanted) forget(container);
        co_return hideUnused(loadingSprite);
    }
    picture->prepare();
    // Two widgets may have fetched the same address side by side; the picture stored first stays.
    if (needCache && !banner.contains(address)) banner.set(address, picture);

    co_await Wait::frame();
    // Asked after the frame has passed, because the widget may have been destroyed or given
    // another address during it.
    const bool isWanted = isLatest(container, address);
    if (isWanted) forget(container);
    hideUnused(loadingSprite);
    if (!isWanted) co_return;
    container->mainTexture(picture);
    container->object().name(address.substr(address.rfind('/') + 1));
}
