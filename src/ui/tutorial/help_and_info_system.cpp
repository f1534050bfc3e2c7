/*
 * Gives two buttons their targets, a help topic and a web address, and disables each while its
 * target is empty. Setup takes over what is not empty, and Refresh passes it on to the buttons.
 */
#include "ui/tutorial/help_and_info_system.h"

#include "core/misc_utilities.h"
#include "lobby/open_webview_button.h"
#include "masterdata/config_data.h"
#include "ui/controls/ui_button.h"
#include "ui/tutorial/tutorial_page_trigger.h"

DEFINE_COMPONENT(HelpAndInfoSystem)

void HelpAndInfoSystem::Setup(const Text& help, const Text& info) {
    if (!help.empty()) helpFlag = help;
    if (!info.empty()) infoTag = info;
    Refresh();
}

static void enable(const Component& feature, bool on) {
    if (UIButton* const button = feature.object().get<UIButton>()) button->SetStateCustom(on);
}

void HelpAndInfoSystem::Refresh() {
    if (helpButton) {
        helpButton->Flag = helpFlag;
        enable(*helpButton, !helpFlag.empty());
    }
    if (infoButton) {
        infoButton->url = GetHelperURL(infoTag);
        enable(*infoButton, !infoTag.empty());
    }
}

Text HelpAndInfoSystem::GetHelperURL(std::string_view tag) {
    // "#shop" becomes the configured page, the joint from CheckPrepos and "tag=shop". Anything
    // without the "#" is returned unchanged.
    if (!tag.starts_with('#')) return tag;
    const Text page = ConfigStringData::GetInstance()->GetConfig("2_lobby_helpURL");
    return page + MiscUtilities::CheckPrepos(page) + "tag=" + std::string(tag.substr(1));
}
