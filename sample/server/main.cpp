#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>

#include "engine/base/error.h"
#include "engine/text/number_option.h"
#include "sample/server/game_server.h"

static const char kHelp[] = R"(server [options]: the stand-in game and content server, on the loopback address
  --port N          the port (default 12320; 0 takes a free one)
  --content FOLDER  the content files (default build/world/content)
  --data FOLDER     keeps the world there; otherwise it is forgotten at the end
  --player FILE     new accounts have what this file says, such as sample/server/veteran.json
  --captcha PLACE   asks for a captcha whose hole is there (-500 to 500), or answers NotPass or Expire
  --version 1.5.0   of the newest client; older ones have to be updated
  --later SECONDS   the server's clock is ahead by so much
  --fault FAULT     something goes wrong on purpose, once or *3 times, with *0 for ever; may be given several times:
                    error=401@GetUserData*3  refuse=-1:not today  maintenance  empty  null  broken  garbled
                    slow=2.5  late=2.5  status=500  half@/table/  strange  odd=7
)";

int main(int argc, char** argv) try {
    GameServer::Options options{.port = 12320, .content = "build/world/content", .keepsLog = false};
    std::vector<std::string> faults;
    std::string captcha, version;
    double later = 0;
    for (int i = 1; i < argc; i++) {
        const std::string option = argv[i];
        const auto value = [&] {
            if (++i == argc) throw GameError(option + " needs a value");
            return std::string(argv[i]);
        };
        if (option == "--port")
            options.port = numberOption<int>(option, value());
        else if (option == "--content")
            options.content = value();
        else if (option == "--data")
            options.data = value();
        else if (option == "--player")
            options.player = value();
        else if (option == "--captcha")
            captcha = value();
        else if (option == "--version")
            version = value();
        else if (option == "--later")
            later = numberOption<double>(option, value());
        else if (option == "--fault")
            faults.push_back(value());
        else
            return std::fputs(kHelp, option == "--help" ? stdout : stderr), option == "--help" ? 0 : 2;
    }
    for (const std::string& file : {options.player, options.content}) {
        if (!file.empty() && !std::filesystem::exists(file)) throw GameError("there is no " + file);
    }

    sigset_t ends;
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before the server's threads start

    GameServer server(options);
    for (const auto& fault : faults) server.faults.add(fault);
    server.captcha(captcha);
    if (!version.empty()) server.clientVersion(version);
    server.shiftClock(later);
    std::printf("%s\n", server.address().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
} catch (const std::exception& e) {
    std::fprintf(stderr, "server: %s\n", e.what());
    return 1;
}
