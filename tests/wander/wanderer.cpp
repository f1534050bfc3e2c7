#include "tests/wander/wanderer.h"

#include <algorithm>
#include <cstdio>

#include "app/steps.h"
#include "engine/draw/screen.h"
#include "engine/input/hand.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/records/json.h"
#include "engine/toolkit/button.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/user_data_response.h"
#include "sample/server/player.h"
#include "tests/wander/book.h"
#include "tests/wander/long_player.h"
#include "tests/wander/news.h"
#include "tests/wander/page_words.h"
#include "tests/wander/shown_amounts.h"
#include "tests/wander/stale_layout.h"

Wanderer::Wanderer(Game& game, unsigned seed, const std::vector<std::string>& names) : game_(game), dice_(seed) {
    for (const char* const list : {"tests/pages/pages.txt", "tests/wander/places.txt"})
        for (Page& page : readPages(list))
            if (names.empty() || std::ranges::count(names, page.name)) pages_.push_back(std::move(page));
    if (pages_.empty()) throw GameError("there is no such page");
}

void Wanderer::walk() {
    const auto tryAnything = [this] { below(3) == 0 ? act() : Hand::key(Key::Escape); };
    game_.forgetPath();
    game_.goHome(tryAnything);
    if (below(5) == 0) passTime();
    if (below(5) == 0) disturb();
    if (below(4) == 0) failOwnCall();
    const Page& page = nextPage();
    open(page);
    if (!game_.isDisturbed && below(3) == 0) openAgain(page);
    for (int steps = 20 + below(60); steps > 0; steps--) {
        if (below(40) == 0) disturb();
        if (below(10) == 0) failOwnCall();
        // While he waits for an answer he skips what is shown, or goes back.
        if (!game_.hasLateCall() || below(2) == 0 || !game_.takeWayOn()) act();
        game_.run(below(4) == 0 ? 60 : 1 + below(15));
        if (const std::string fault = steps % 8 == 0 ? staleLayout() : ""; !fault.empty()) throw Stuck(fault);
    }
    game_.failNextCall("");
    while (game_.hasLateCall()) game_.run(1);  // also one of a program that was killed: it must not be done later
    game_.server.faults.clear();
    game_.goHome(tryAnything);
    game_.settle();
    const auto difference = [this] { return differenceFrom(book(), game_.server.now()); };
    constexpr int kUntilFlagsAreSentAgain = 31 * 60;  // after a lost answer the program waits for up to half a minute
    if (difference().starts_with("flag ")) game_.run(kUntilFlagsAreSentAgain), game_.settle();
    if (const std::string fault = difference(); !fault.empty()) throw Stuck(fault);
    if (const std::string fault = wrongAmount(book()); !fault.empty()) throw Stuck(fault);
    game_.isDisturbed = false;
}

const Player& Wanderer::book() {
    const Player* const player = game_.server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
    return player ? *player : throw Stuck("the server does not know the player");
}

void Wanderer::fetch() { ServerAPI::GetUserData(APIData::CollectionName::GetAll(), true, false, nullptr, true); }

void Wanderer::growOld() {
    game_.goHome([] { Hand::key(Key::Escape); });
    game_.settle();
    bringToItsEnds(game_.server, book());
    fetch();
    game_.settle();
}

// What the open page makes of news, and what it says when it is opened anew.
void Wanderer::openAgain(const Page& page) {
    // What was chosen stays chosen, also when there is more of it; a picker is told by who opens it what it is for.
    const auto isSpecial = [](const auto& step) {
        return step.second.ends_with("toMaxBtn") || step.second == "ItemSelector";
    };
    if (pageWords().empty() || std::ranges::any_of(page.steps, isSpecial)) return;
    constexpr int kUntilItRests = 90;
    const auto look = [&] {
        game_.settle(), game_.run(kUntilItRests), game_.settle();
        if (const std::string fault = wrongAmount(book()); !fault.empty()) throw Stuck(fault);
        return pageWords();
    };
    bool isThere = true;
    const auto reopen = [&] {
        // Not by what would buy or accept something.
        for (int pages = 0; pages < 10 && !Game::isHome(); pages++) Hand::key(Key::Escape), game_.run(20);
        game_.goHome([] { Hand::key(Key::Escape); });
        isThere = open(page) && isThere;
        return look();
    };
    game_.note("(news)");
    look();
    bringNews(book());
    fetch();
    const PageWords open = look();
    const std::string owned = json::write(book().data);
    // Some pages greet the player in another way each time.
    const PageWords again = reopen(), always = common(again, reopen());
    if (!isThere || json::write(book().data) != owned) return;  // the way to the page costs something
    if (const std::string fault = differenceOf(open, always); !fault.empty())
        throw Stuck("the page did not follow: " + fault);
}

bool Wanderer::openAllAgain() {
    bool follows = true;
    for (const Page& page : pages_) {
        game_.forgetPath();
        game_.goHome([this] { below(3) == 0 ? act() : Hand::key(Key::Escape); });
        open(page);
        std::printf("%s\n", page.name.c_str());
        std::fflush(stdout);
        try {
            openAgain(page);
        } catch (const Stuck& fault) {
            follows = false;
            std::printf("    %s\n", fault.what());
        }
    }
    return follows;
}

void Wanderer::passTime() {
    const int hours = oneOf({1, 5, 24, 24 * 8});
    game_.note("(" + std::to_string(hours) + " hours)");
    game_.server.shiftClock(later_ += hours * 60 * 60);
}

const Page& Wanderer::nextPage() {
    if (next_ == 0) std::ranges::shuffle(pages_, dice_);
    const Page& page = pages_[next_];
    next_ = (next_ + 1) % pages_.size();
    return page;
}

// As far as it goes: what the player has done before may have closed the way.
bool Wanderer::open(const Page& page) {
    game_.note("[" + page.name + "]");
    Steps steps(page.steps);
    try {
        for (int frames = 0; frames < 900; frames++) {
            if (!steps.go()) return true;
            game_.run(1);
        }
    } catch (const GameError&) {
    }
    return false;
}

void Wanderer::act() {
    switch (below(20)) {
        case 0: return game_.note("Escape"), Hand::key(Key::Escape);
        case 1: return game_.note("typing"), Hand::type(oneOf({"Mira", "7", "\xe8\xb2\x93", "[b]", "0"}));
        case 2: return drag();
        default: return tapSomething();
    }
}

void Wanderer::drag() {
    const auto place = [this] {
        const int x = below(Screen::width()), y = below(Screen::height());
        return Vec2(float(x), float(y));
    };
    game_.note("drag");
    Hand::press(place()), game_.run(1);
    for (int i = 0; i < 5; i++) Hand::moveTo(place()), game_.run(1);
    Hand::release();
}

void Wanderer::tapSomething() {
    const bool wantsButton = below(2) == 0;  // lists have many more rows than buttons, but those do things
    std::vector<const Object*> all;
    for (const TouchArea* area : TouchArea::all())
        if (wantsButton ? bool(area->object().get<Button>()) : bool(area->object().get<TouchEvents>()))
            all.push_back(&area->object());
    for (int tries = 0; tries < 20 && !all.empty(); tries++) {
        const Object& chosen = *all[size_t(below(int(all.size())))];
        try {
            Hand::click(chosen);
        } catch (const GameError&) {
            continue;  // it lies under something
        }
        return game_.note(chosen.name());
    }
}

void Wanderer::disturb() {
    game_.isDisturbed = true;
    constexpr const char* kFaults[] = {
        "refuse=-1:not today", "refuse=-10", "refuse=-2", "empty",      "broken", "slow=3",
        "status=500",          "half",       "error=401", "maintenance"};
    switch (below(12)) {
        case 0: return passTime();
        case 1: return game_.note("(session lost)"), game_.server.forgetSessions();
        case 2: return game_.note("(killed)"), game_.restart();
        default: {
            const std::string fault = oneOf(kFaults);
            game_.note("(" + fault + ")");
            game_.server.faults.add(fault);
        }
    }
}

// What his next tap asks for comes late, so that another call's message may lie there already, or in vain.
void Wanderer::failOwnCall() {
    game_.isDisturbed = true;
    game_.failNextCall(oneOf({"slow=2 status=500", "slow=2 half", "slow=2 refuse=-1", "slow=1 refuse=-2",
                              "slow=1 refuse=-10", "slow=1 status=500", "slow=1", "half", "refuse=-1", "empty"}));
}
