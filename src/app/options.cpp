#include "app/options.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/text/number_option.h"
#include "engine/text/text_tools.h"

const char* const Options::kHelp = R"(client --battle       fights battles by themselves; alone, it tells how
client [options] [steps]
  --headless           no window; time runs as fast as the machine can, but pictures can be taken
  --real-time          headless, but at a player's pace
  --replays            no game: runs the battles that the server has stored again, and tells which take another course
  --size 1600x900      of the window or picture; without it the window fits the desktop
  --notch 90           pixels at both short sides that the device hides
  --language en        the language of device and game, en or tc; the game keeps it
  --data FOLDER        the device's files (default run-data); a new folder is a new device
  --world FOLDER       what ships with the program (default: beside it)
  --server HOST:PORT   the game server
  --zone Asia/Taipei   the device's time zone
  --date 2026-01-31    the device's date at the start; events go by the server's clock, which only --later moves
  --later SECONDS      the device's clock is ahead by so much; ./run tells the server too
  --seed N             of everything random but battles
  --sdk created=500    what the platform's SDK answers: a code to a payment (created=CODE, put=CODE) or to the
                       handshake=CODE; pay=browser; or userId=NUMBER, with 0 for nobody, who waits at the door
  --show FILE.xml      only this template, to see how a page looks

Steps are done one after another; the program ends after the last one, with 1 if one cannot be done:
  --hall               from the launch into the lobby, whatever is asked on the way
  --paid purchase      the player comes back from the payment page in the browser; or cancel, or errorFromGPHS
  --click NAME         clicks the control of that name or text, or "panel/ok" for the ok in panel, as soon as it can be clicked
  --always NAME        from now on clicks it whenever it can be clicked, such as the OK of messages
  --until NAME         clicks the last one again and again until an object of that name is shown
  --drag X,Y,X,Y       from one pixel to another, counted from the upper left corner
  --fight AREA-QUEST   a battle of the player's team, from the lobby
  --open PAGE          a page of the lobby: sample/bundles/prefab/PAGE.xml, or BUNDLE/PAGE
  --wait NAME          until an object of that name is shown        --gone NAME   until none is
  --type TEXT          into the field that was clicked last         --key NAME    Escape, Enter, Left ...
  --frames N           lets so many frames pass                     --seconds N   or so much time
  --picture FILE.png   what the player sees now; --seconds 1 before it lets a page arrive
)";

namespace {

constexpr std::string_view kSteps[] = {"click", "paid", "until", "drag", "fight",  "open",    "always",
                                       "wait",  "gone", "type",  "key",  "frames", "seconds", "picture"};

void readSize(const std::string& text, Options& to) {
    const List<Text> parts = split(text, "x");
    if (parts.size() != 2 || !parseNumber(parts[0], to.width) || !parseNumber(parts[1], to.height) || to.width < 1 ||
        to.height < 1)
        throw GameError("--size needs two numbers, such as 1600x900");
}

}  // namespace

Options Options::read(int argc, char** argv) {
    Options o;
    const std::pair<std::string_view, std::string*> texts[] = {
        {"--language", &o.language}, {"--notch", &o.notch},   {"--data", &o.data},
        {"--world", &o.world},       {"--server", &o.server}, {"--zone", &o.zone},
        {"--date", &o.date},         {"--sdk", &o.sdk},       {"--show", &o.show}};
    using Switch = std::pair<std::string_view, bool*>;
    const Switch switches[] = {
        {"--help", &o.help}, {"--headless", &o.headless}, {"--real-time", &o.realTime}, {"--replays", &o.replays}};
    for (int i = 1; i < argc; i++) {
        const std::string option = argv[i];
        if (const auto* const on = std::ranges::find(switches, option, &Switch::first); on != std::end(switches)) {
            *on->second = true;
            continue;
        }
        if (option == "--hall") {
            o.steps.emplace_back("hall", "");
            continue;
        }
        const auto* const text =
            std::ranges::find(texts, std::string_view(option), [](const auto& t) { return t.first; });
        const bool isStep = option.starts_with("--") && std::ranges::count(kSteps, std::string_view(option).substr(2));
        if (text == std::end(texts) && !isStep && option != "--size" && option != "--seed" && option != "--later")
            throw GameError("unknown option " + option);
        if (++i == argc) throw GameError(option + " needs a value");
        const std::string value = argv[i];
        if (option == "--frames" || option == "--seconds") numberOption<double>(option, value);
        if (option == "--paid" && value != "purchase" && value != "cancel" && value != "errorFromGPHS")
            throw GameError("--paid knows purchase, cancel and errorFromGPHS");
        if (isStep)
            o.steps.emplace_back(option.substr(2), value);
        else if (option == "--size")
            readSize(value, o);
        else if (option == "--later")
            o.later = numberOption<double>(option, value);
        else if (option == "--seed")
            o.seed = numberOption<int>(option, value);
        else
            *text->second = value;
    }
    return o;
}
