#pragma once
#include <string>

// The customer support's SDK. This one opens the desk's pages in the system browser.
class SupportDesk {
public:
    static SupportDesk* instance();
    void install(std::string platformId, std::string domain);
    void showFaqs() const;

private:
    std::string platformId_, domain_;
};
