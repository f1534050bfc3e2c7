#include <SDL.h>

#include <cstdio>
#include <ctime>
#include <filesystem>
#include <optional>

#include "app/options.h"
#include "app/scenes.h"
#include "app/steps.h"
#include "battle/battle_program.h"
#include "core/client_config.h"
#include "core/project_config.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/device/platform_sdk.h"
#include "engine/device/quality_level.h"
#include "engine/device/system_browser.h"
#include "engine/draw/screen.h"
#include "engine/files/files.h"
#include "engine/files/temp_folder.h"
#include "engine/frame/frame.h"
#include "engine/random/random.h"
#include "engine/scene/scene.h"
#include "engine/sound/loudspeaker.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/time/device_clock.h"
#include "engine/web/transfers.h"

namespace {

// In seconds. Unlike a steady_clock, it goes on while the device sleeps.
double sinceBoot() {
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void chooseServer(const std::string& server) {
    const List<Text> parts = split(server, ":");
    int port;
    if (parts.size() != 2 || !parseNumber(parts[1], port))
        throw GameError("--server needs a host and a port, such as 127.0.0.1:12320");
    SystemConfig::instance->UseServer(parts[0], parts[1]);
    PlatformSdk::books = "http://" + server + "/paid";
}

// The device's, and so the game's too, whatever the player chose before.
void chooseLanguage(const std::string& language) {
    if (language != "en" && language != "tc") throw GameError("--language knows en and tc");
    device().language = languageOfLocale(language == "tc" ? "zh_TW" : language);
    ClientConfig::Set(ClientConfigKey::ForNumber::system_language, ProjectConfig::GetDefaultLanguageID());
}

void chooseSdkAnswer(const std::string& choice) {
    PlatformSdk::Answers& answers = PlatformSdk::answers();
    if (choice == "pay=browser") {
        answers.created = [](const auto& order) { return PlatformSdk::beginPayment(order, "flyout"); };
        SystemBrowser::opener([](const std::string&) { return true; });  // --paid says what the player did there
        return;
    }
    const List<Text> parts = split(choice, "=");
    int number = 0;
    if (parts.size() != 2 || !parseNumber(parts[1], number)) throw GameError("--sdk needs a name and a number");
    const auto reply = [number](auto&&...) { return PlatformSdk::Reply{number, ""}; };
    if (parts[0] == "userId")
        answers.userId = number;
    else if (parts[0] == "handshake")
        answers.handshake = reply;
    else if (parts[0] == "created")
        answers.created = reply;
    else if (parts[0] == "put")
        answers.put = reply;
    else
        throw GameError("--sdk knows userId, handshake, created, put and pay=browser");
}

void prepare(const Options& o) {
    const std::string data = o.data.empty() ? "run-data" : o.data;
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    files::folders() = {.persistent = data + "/persistent",
                        .applicationData = data + "/pictures",
                        .shipped = o.world.empty() ? (program / "world/shipped").string() : o.world};
    if (!files::claim(data))
        throw GameError("another client plays with the files in " + data + "; --data FOLDER takes others");
    if (!o.language.empty()) chooseLanguage(o.language);
    if (!o.notch.empty() && !parseNumber(o.notch, device().notch)) throw GameError("--notch needs a number of pixels");
    if (!o.zone.empty()) setDeviceZone(o.zone);
    if (!o.date.empty()) DeviceClock::set(DateTime::fromText(o.date));
    if (o.later != 0) DeviceClock::set(DeviceClock::now() + TimeSpan::ofSeconds(o.later));
    if (o.headless && !o.realTime) DeviceClock::hold();
    if (o.seed >= 0) Random::seed(o.seed), setFreshSeed(o.seed);
    if (!o.sdk.empty()) chooseSdkAnswer(o.sdk);
    if (!o.server.empty()) chooseServer(o.server);
    Screen::open(o.headless ? Screen::Kind::Hidden : Screen::Kind::Window, o.width, o.height, "Wispholm");
    if (!o.headless) Loudspeaker::open();
    defineScenes();
    if (!o.show.empty()) defineShowScene(o.show);
    Scene::load(o.replays ? "90_ReplayCheck" : kFirstScene);
}

// Frames keep a player's pace, or follow each other at once where nobody looks; the network always needs its time.
void play(const Options& o) {
    Steps steps(o.steps);
    const bool isPaced = !o.headless || o.realTime;
    double last = sinceBoot();
    while (!isQuitting()) {
        const double frame = secondsPerFrame();
        double passed = frame;
        if (isPaced || Transfers::busy()) {
            const auto elapsed = [&] { return sinceBoot() - last; };
            if (elapsed() < frame) Transfers::sleep(frame - elapsed());
            passed = isPaced ? elapsed() : frame;
        }
        last = sinceBoot();
        runFrame(passed);
        if (!o.steps.empty() && !steps.go()) quitProgram();
    }
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc > 1 && std::string_view(argv[1]) == "--battle") return runBattleProgram({argv + 2, argv + argc});
    Options options = Options::read(argc, argv);
    if (options.help) return std::fputs(Options::kHelp, stdout), 0;
    std::optional<TempFolder> folder;  // a look at a template leaves the player's device alone
    if (!options.show.empty() && options.data.empty()) options.data = folder.emplace().path;
    prepare(options);
    play(options);
    Scene::clear();
    Loudspeaker::close();
    Screen::close();
    return exitCode();
} catch (const std::exception& e) {
    std::fprintf(stderr, "client: %s\n", e.what());
    return 1;
}
