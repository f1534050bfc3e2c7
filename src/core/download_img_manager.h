#pragma once
#include "engine/base/map.h"
#include "engine/scene/component.h"

class Texture;
class UITexture;
class UIWidget;

// Pictures from the web: fetched into a widget, kept on the device for the next start, and on request in memory.
// A widget that is asked for a second picture before the first is there shows only the second, so rows of lists may ask
// each time they are filled. Until then it shows what it had: set its texture to none first.
class DownloadImgManager : public Component {
    COMPONENT(DownloadImgManager, Component)
public:
    static Ref<DownloadImgManager> GetInstance();

    // "http://[cdn]/banner/soup_[lang].png": the content server and the player's language. The widget keeps its picture
    // when there is no new one.
    void DownloadImg(Text url, Ref<UITexture> container, Ref<UIWidget> loadingSprite = nullptr, bool needCache = false);
    bool IsDownloading(const Ref<UITexture>& container) const;

    const Map<Text, Shared<Texture>>& GetBannerList() const { return banner; }
    static std::string GetBannerPath();

private:
    Routine download(Text url, Ref<UITexture> container, Ref<UIWidget> loadingSprite, bool needCache);
    void forget(const Ref<UITexture>& container);
    void hideUnused(const Ref<UIWidget>& loadingSprite);
    bool isLatest(const Ref<UITexture>& container, const std::string& address) const;

    struct Request {
        Ref<UITexture> container;
        std::string address;
        Ref<UIWidget> loadingSprite;
    };
    std::vector<Request> DownloadImgTable;  // the latest of each widget
    Map<Text, Shared<Texture>> banner;      // by address
    static Ref<DownloadImgManager> instance;
};
