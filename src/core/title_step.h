#pragma once
#include <functional>

// Whoever keeps something of the present play registers how it is forgotten on the way back to the title:
//   static const TitleStep forget([] { MailBox::opened.clear(); });
struct TitleStep {
    explicit TitleStep(std::function<void()> step);
};
