// A restless player: taps, drags, types and turns back at random on every page there is, while the server refuses,
// dawdles and breaks off; now and then the day ends, the session is lost or the program is killed.
//   wander [seconds] [seed] [button of the hall...]
// Each walk begins anywhere, or at one of these buttons.
// Between two walks there has to be a way home, and there the client has to say what the server's book says. At the
// first fault it ends with 1, and leaves a picture and the last taps behind.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <filesystem>
#include <random>

#include "app/scenes.h"
#include "app/steps.h"
#include "core/local_file_handler.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/draw/screen.h"
#include "engine/draw/texture.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/input/hand.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/records/json.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"
#include "engine/task/tasks.h"
#include "engine/web/transfers.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "sample/server/game_server.h"
#include "sample/server/lists.h"
#include "tests/support/pictures.h"
#include "tests/support/temp_folder.h"

namespace {

std::mt19937 dice;
int below(int n) { return int(dice() % unsigned(n)); }
template <class T, size_t N>
const T& oneOf(const T (&all)[N]) {
    return all[size_t(below(N))];
}

struct Stuck : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Wanderer {
public:
    explicit Wanderer(const std::string& build)
        : world_(build + "/world"),
          server_({.content = world_ + "/content",
                   .data = folder_ / "server",
                   .player = build + "/../sample/server/veteran.json"}) {
        begin();
        const Map<Text, Text> config{{"game_server_address", "127.0.0.1"},
                                     {"game_server_port", std::to_string(server_.port())}};
        LocalFileHandler::instance->Save(json::write(config), SystemConfig::config_file_name, false);
        openTestScreen(960, 540);
        device().language = DeviceLanguage::English;
        defineScenes();
        Scene::load(kFirstScene);
    }
    ~Wanderer() { resetAll(); }

    std::vector<std::string> doors;

    void walk() {
        goHome();
        if (!doors.empty()) Hand::click(doors[size_t(below(int(doors.size())))]), run(30);
        for (int steps = 20 + below(60); steps > 0; steps--) {
            if (below(40) == 0) disturb();
            act();
            run(below(4) == 0 ? 60 : 1 + below(15));
        }
        server_.faults.clear();
        goHome();
        compareBooks();
        isDisturbed_ = false;
        std::printf("%s: %d objects, %d textures, %d tasks\n", path().c_str(), World::objectCount(), Texture::count(),
                    Tasks::count());
        std::fflush(stdout);
    }

    // What one did and what the client said last, for whoever has to find the fault.
    void tellLog() const {
        for (const std::string& line : heard_) std::printf("  %s\n", line.c_str());
    }
    std::string path() const {
        std::string all;
        for (const std::string& tap : taps_) all += (all.empty() ? "" : " ") + tap;
        return all;
    }

private:
    void begin() {
        resetAll();
        setLogHandler([this](LogLevel level, std::string_view line) { hear(level, line); });
        files::folders().shipped = world_ + "/shipped";
    }

    void hear(LogLevel level, std::string_view line) {
        heard_.emplace_back(line);
        if (heard_.size() > 30) heard_.pop_front();
        // A session that was lost on the last walk may be missed only on this one.
        const bool isExpected = isDisturbed_ && (level == LogLevel::Error || line.starts_with("skipped a callback"));
        if (level >= LogLevel::Error && !isExpected && line != "error:401") error_ = line;
    }

    void run(int frames) {
        while (frames-- > 0) {
            if (Transfers::busy()) Transfers::sleep(1 / 60.0);
            runFrame(1 / 60.0);
            if (!error_.empty()) throw Stuck("the log has an error: " + error_);
        }
    }

    void note(std::string tap) {
        taps_.push_back(std::move(tap));
        if (taps_.size() > 25) taps_.pop_front();
    }

    static std::vector<Ref<Object>> touchable() {
        std::vector<Ref<Object>> all;
        for (const TouchArea* area : TouchArea::all())
            if (area->object().get<TouchEvents>()) all.emplace_back(area->object());
        return all;
    }

    bool tap(const Object& o) {
        try {
            Hand::click(o);
        } catch (const GameError&) {
            return false;  // it lies under something
        }
        note(o.name());
        return true;
    }

    void act() {
        const auto place = [] { return Vec2(float(below(Screen::width())), float(below(Screen::height()))); };
        switch (below(20)) {
            case 0: return note("Escape"), Hand::key(Key::Escape);
            case 1: return note("typing"), Hand::type(oneOf({"Mira", "7", "\xe8\xb2\x93", "[b]", "0"}));
            case 2: {
                note("drag");
                Hand::press(place()), run(1);
                for (int i = 0; i < 5; i++) Hand::moveTo(place()), run(1);
                return Hand::release();
            }
            default: break;
        }
        const auto all = touchable();
        for (int tries = 0; tries < 20 && !all.empty(); tries++)
            if (const auto& chosen = all[size_t(below(int(all.size())))]; chosen && tap(*chosen)) return;
    }

    void disturb() {
        isDisturbed_ = true;
        constexpr const char* kFaults[] = {
            "refuse=-1:not today", "refuse=-10", "refuse=-2", "empty",      "broken", "slow=3",
            "status=500",          "half",       "error=401", "maintenance"};
        switch (below(12)) {
            case 0: return note("(next day)"), server_.shiftClock(24 * 60 * 60);
            case 1: return note("(session lost)"), server_.forgetSessions();
            case 2: {
                note("(killed)");
                begin();
                Scene::load(kFirstScene);
                return;
            }
            default: {
                const char* const fault = oneOf(kFaults);
                note(std::string("(") + fault + ")");
                return server_.faults.add(fault);
            }
        }
    }

    static bool isHome() {
        return Scene::active().name() == "2_Lobby" &&
               (", " + Hand::clickable() + ",").find(", setSail,") != std::string::npos;
    }

    // As a player would who wants to leave: reads and closes what lies over the hall, and else tries what there is.
    void goHome() {
        constexpr const char* kWaysOn[] = {
            "StartButton", "RetryButton", "ButtonOK",  "done",     "GoNextSceneButton", "ok",
            "okBtn",       "skipBtn",     "ButtonYes", "ButtonNo", "bt_backLobbyBtn",   "tutorialSkip",
            "back",        "closeBtn"};
        constexpr double kPatience = 15 * 60;  // a battle may have to be fought to its end
        for (const double end = GameClock::realTime() + kPatience; !isHome();) {
            if (GameClock::realTime() > end) throw Stuck("there is no way home; one can click " + Hand::clickable());
            bool has = tapThroughStory();
            const bool fights = Scene::active().name() == "4_battle";
            for (const char* way : kWaysOn) {
                if (has) break;
                // There "back" takes the last command back; and some questions only end with "No".
                if ((fights && way == std::string_view("back")) || below(8) == 0) continue;
                try {
                    Hand::click(way), has = true;
                    note(way);
                } catch (const GameError&) {
                }
            }
            if (!has) below(3) == 0 ? act() : Hand::key(Key::Escape);
            run(20);
        }
    }

    void compareBooks() {
        for (int frames = 0; Transfers::busy() && frames < 600; frames++) run(1);
        const ClientData& client = *ClientData::instance;
        const Player* const book = server_.findPlayer(client.myLocalDataCache->seqID);
        if (!book) throw Stuck("the server does not know the player");
        for (const JsonValue& each : book->list("item")) {
            const auto item = objectOf(each);
            const int id = int(item.get("id").integer());
            const int64_t amount = item.get("amount").integer();
            if (client.GetItemAmount(id) != amount)
                throw Stuck("of " + std::to_string(id) + " the client has " + std::to_string(client.GetItemAmount(id)) +
                            ", the server " + std::to_string(amount));
        }
    }

    const TempFolder folder_;
    const std::string world_;
    GameServer server_;
    std::deque<std::string> taps_, heard_;
    std::string error_;
    bool isDisturbed_ = false;  // since one was home: errors are to be expected
};

}  // namespace

int main(int count, char** arguments) {
    const double seconds = count > 1 ? std::atof(arguments[1]) : 60;
    const unsigned seed = count > 2 ? unsigned(std::atoi(arguments[2])) : std::random_device()();
    std::printf("wander %g %u\n", seconds, seed);
    dice.seed(seed);
    const auto start = std::chrono::steady_clock::now();
    const auto passed = [&] { return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(); };
    Wanderer wanderer(std::filesystem::read_symlink("/proc/self/exe").parent_path());
    wanderer.doors.assign(arguments + std::min(count, 3), arguments + count);
    try {
        while (passed() < seconds) wanderer.walk();
    } catch (const Stuck& fault) {
        takePicture("wander");
        wanderer.tellLog();
        std::printf("after %s\n%s\n", wanderer.path().c_str(), fault.what());
        return 1;
    }
}
