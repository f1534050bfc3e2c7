#include <climits>

#include "core/file_manager.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/lobby_mode.h"

namespace {

constexpr int kPageOrder = 50;

// Whoever shows a kept page again brings it to the front.
class LobbyPage : public Component {
    COMPONENT(LobbyPage, Component)
protected:
    void onEnabled() override { object().indexInParent(INT_MAX); }
};
DEFINE_COMPONENT(LobbyPage)

void makePage(Object& page) {
    UIPanel& panel = page.getOrAdd<UIPanel>();
    if (panel.sortingOrder() == 0) panel.sortingOrder(kPageOrder);
    page.add<LobbyPage>();
}

}  // namespace

Ref<Object> LobbyMode::OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool) {
    if (!instance) return nullptr;
    const std::string key = std::string(bundleName) + "_" + std::string(uiName);
    Ref<Object> page = instance->PageRoot->child(key);
    if (!page) {
        page = FileManager::OpenUI(bundleName, uiName, instance->PageRoot, false);
        if (!page) return nullptr;
        page->name(key);
        makePage(*page);
    }
    page->active(active);
    return page;
}
