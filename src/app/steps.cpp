#include "app/steps.h"

#include "battle/battle_data_cache.h"
#include "core/my_scene_manager.h"
#include "engine/base/error.h"
#include "engine/device/platform_sdk.h"
#include "engine/draw/screen.h"
#include "engine/files/files.h"
#include "engine/frame/game_clock.h"
#include "engine/input/hand.h"
#include "engine/scene/scene.h"
#include "engine/text/enum_names.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "net/battle_replies.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "ui/dialogs/ui_pop_manager.h"

namespace {

constexpr double kPatience = 60;  // seconds until a step counts as impossible

bool isShown(const Object& o, std::string_view name) {
    if (!o.isActiveInScene()) return false;
    if (o.name() == name) return true;
    for (const Object* child : o.children())
        if (isShown(*child, name)) return true;
    return false;
}

bool isShown(std::string_view name) {
    for (const auto& scene : Scene::open()) {
        if (scene->name() == name) return true;
        for (const Object* root : scene->roots())
            if (isShown(*root, name)) return true;
    }
    for (const Object* root : Scene::survivors().roots())
        if (isShown(*root, name)) return true;
    return false;
}

std::string whatIsThere() { return "; in " + Scene::active().name() + " one can click " + Hand::clickable(); }

bool tryToClick(const std::string& name) {
    try {
        return Hand::click(name), true;
    } catch (const GameError&) {
        return false;  // it is not there yet, or something lies over it
    }
}

Key keyNamed(const std::string& name) {
    Key key = Key::None;
    if (!parseEnum(name, key)) throw GameError("there is no key \"" + name + "\"");
    return key;
}

}  // namespace

bool tapThroughStory() {
    if (isShown("AvatarName")) Hand::type("Player");
    for (const char* way : {"AvatarName/ButtonOK", "EventOptionScrollView/000000", "EventMode/tap"})
        if (tryToClick(way)) return true;
    return false;
}

// "800,700,800,200": from one pixel to another, counted from the upper left corner, within some frames.
bool Steps::drag(const std::string& way) const {
    const List<Text> numbers = split(way, ",");
    if (numbers.count() != 4) throw GameError("--drag needs two places, such as 800,700,800,200");
    const auto place = [&](int i) {
        return Vec2(numberOr(numbers[i], 0.f), float(Screen::height()) - numberOr(numbers[i + 1], 0.f));
    };
    constexpr long kFrames = 8;
    const long passed = GameClock::frame() - frames_;
    if (passed == 0) return Hand::press(place(0)), false;
    if (passed > kFrames) return Hand::release(), true;
    return Hand::moveTo(place(0) + (place(2) - place(0)) * (float(passed) / kFrames)), false;
}

void Steps::open(const std::string& page) {
    const size_t slash = page.find('/');
    const std::string bundle = slash == page.npos ? "prefab" : page.substr(0, slash);
    if (!LobbyMode::OpenUI(bundle, slash == page.npos ? page : page.substr(slash + 1), true, false))
        throw GameError("the lobby cannot open \"" + page + "\"");
}

// As the lobby's quest pages enter it.
static void fight(const std::string& battle) {
    using Cache = BattleDataCache;
    const List<Text> numbers = split(battle, "-");
    Cache::ClearSetting();
    if (numbers.count() != 2 || !parseNumber(numbers[0], Cache::areaID) || !parseNumber(numbers[1], Cache::questID))
        throw GameError("--fight needs an area and a quest, such as 1-1");
    ServerAPI::EnterBattle([](ServerAPI::Response response) {
        const auto reply = json::read<APIData::EnterBattleResult>(response->Result);
        if (reply.errorCode < 0) throw GameError("the server refuses the battle: " + reply.result);
        Cache::randomSeed = reply.randomSeed;
        MySceneManager::SwitchScene(MySceneManager::BATTLE);
    });
}

bool Steps::done(const std::string& what, const std::string& value) {
    const bool isLate = GameClock::realTime() - since_ > kPatience;
    if (what == "click") {
        try {
            return Hand::click(clicked_ = value), true;
        } catch (const GameError& e) {
            if (isLate) throw GameError(e.what() + whatIsThere());
            return false;
        }
    }
    if (what == "until") {
        if (isShown(value)) return true;
        if (isLate) throw GameError("\"" + value + "\" did not appear" + whatIsThere());
        return tryToClick(clicked_), false;
    }
    if (what == "drag") return drag(value);
    if (what == "fight") return fight(value), true;
    if (what == "open") return open(value), true;
    if (what == "paid") return PlatformSdk::payInBrowser(value), true;
    if (what == "always") return always_.push_back(value), true;
    if (what == "type") return Hand::type(value), true;
    if (what == "key") return Hand::key(keyNamed(value)), true;
    if (what == "picture") return files::write(value, Screen::picture().png()), true;
    if (what == "frames") return GameClock::frame() - frames_ >= numberOr(value, 0);
    if (what == "seconds") return GameClock::realTime() - since_ >= numberOr(value, 0.0);
    if (what == "hall") {
        if (reachesHall()) return true;
        if (isLate) throw GameError("the lobby was not reached" + whatIsThere());
        return false;
    }
    if (isShown(value) == (what == "wait")) return true;
    tapThroughStory();  // it may be told first
    if (isLate)
        throw GameError("\"" + value + (what == "wait" ? "\" did not appear" : "\" did not go away") + whatIsThere());
    return false;
}

// It is reached when nothing more has come up for a while.
bool Steps::reachesHall() {
    if (tapThroughStory()) return since_ = GameClock::realTime(), false;
    for (const char* way : {"done", "ButtonOK", "GoNextSceneButton", "StartButton"}) {
        if (!tryToClick(way)) continue;
        since_ = GameClock::realTime();
        return false;
    }
    if (UIPopManager::GetInstance()->IsPopping()) {
        Hand::key(Key::Escape);
        since_ = GameClock::realTime();
        return false;
    }
    return isShown("2_Lobby") && !isShown("customBlackBlocker") && GameClock::realTime() - since_ > 2;
}

void Steps::clickAlways() const {
    for (const std::string& name : always_)
        if (tryToClick(name)) return;
}

bool Steps::go() {
    clickAlways();
    for (; next_ < steps_.size(); next_++, since_ = -1) {
        if (since_ < 0) since_ = GameClock::realTime(), frames_ = GameClock::frame();
        const auto& [what, value] = steps_[next_];
        if (!done(what, value)) return true;
        if (what == "click" || what == "key" || what == "type") {
            next_++, since_ = -1;
            return true;  // it arrives with the next frame
        }
    }
    return false;
}
