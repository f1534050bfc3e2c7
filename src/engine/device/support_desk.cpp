/*
 * Remembers the platform's id and the desk's domain and builds the address of the FAQ page from
 * them; until install has set a domain, showFaqs does nothing.
 */
#include "engine/device/support_desk.h"

#include "engine/base/instance.h"
#include "engine/device/system_browser.h"

SupportDesk* SupportDesk::instance() { return instanceOf<SupportDesk>(); }

void SupportDesk::install(std::string platformId, std::string domain) {
    platformId_ = std::move(platformId);
    domain_ = std::move(domain);
}

void SupportDesk::showFaqs() const {
    if (!domain_.empty()) SystemBrowser::open("https://" + domain_ + "/faq?platform=" + platformId_);
}
