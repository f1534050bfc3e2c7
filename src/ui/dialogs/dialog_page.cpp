/*
 * Settles which asset a dialog is loaded from and opens it below a root.
 */
#include "ui/dialogs/dialog_page.h"

#include "core/file_manager.h"
#include "masterdata/config_data.h"

// Called for bundle and asset separately, so a caller may name one and leave the other to the
// configuration, such as "2_lobby_popup_uiBundle" for the key "2_lobby_popup".
static std::string nameOr(std::string_view name, std::string_view configKey, std::string_view part) {
    if (!name.empty()) return std::string(name);
    return ConfigStringData::GetInstance()->GetConfig(std::string(configKey) + std::string(part));
}

DialogPage::DialogPage(std::string_view configKey, std::string_view uiBundle, std::string_view uiAsset)
    : bundle(nameOr(uiBundle, configKey, "_uiBundle")), asset(nameOr(uiAsset, configKey, "_uiAsset")) {}

Ref<Object> DialogPage::open(const Ref<Object>& root) const {
    return root ? FileManager::OpenUI(bundle, asset, root, false) : nullptr;
}
