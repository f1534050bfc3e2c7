#include "tests/wander/wanderer.h"

#include <algorithm>

#include "app/steps.h"
#include "engine/draw/screen.h"
#include "engine/input/hand.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/toolkit/button.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "sample/server/player.h"
#include "tests/wander/book.h"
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
    if (below(5) == 0) disturb();
    open(nextPage());
    for (int steps = 20 + below(60); steps > 0; steps--) {
        if (below(40) == 0) disturb();
        act();
        game_.run(below(4) == 0 ? 60 : 1 + below(15));
        if (const std::string fault = steps % 8 == 0 ? staleLayout() : ""; !fault.empty()) throw Stuck(fault);
    }
    game_.server.faults.clear();
    game_.goHome(tryAnything);
    game_.settle();
    const Player* const book = game_.server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
    if (const std::string fault =
            book ? differenceFrom(*book, game_.server.now()) : "the server does not know the player";
        !fault.empty())
        throw Stuck(fault);
    game_.isDisturbed = false;
}

const Page& Wanderer::nextPage() {
    if (next_ == 0) std::ranges::shuffle(pages_, dice_);
    const Page& page = pages_[next_];
    next_ = (next_ + 1) % pages_.size();
    return page;
}

// As far as it goes: what the player has done before may have closed the way.
void Wanderer::open(const Page& page) {
    game_.note("[" + page.name + "]");
    Steps steps(page.steps);
    try {
        for (int frames = 0; frames < 900 && steps.go(); frames++) game_.run(1);
    } catch (const GameError&) {
    }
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
        case 0: return game_.note("(next day)"), game_.server.shiftClock(++days_ * 24 * 60 * 60);
        case 1: return game_.note("(session lost)"), game_.server.forgetSessions();
        case 2: return game_.note("(killed)"), game_.restart();
        default: {
            const std::string fault = oneOf(kFaults);
            game_.note("(" + fault + ")");
            game_.server.faults.add(fault);
        }
    }
}
