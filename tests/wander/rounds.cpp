/*
 * Visits all pages again and again and throws Stuck when objects, textures, tasks or bytes grow
 * beyond what the filling rounds left. A Load holds the totals that decide; a Crowd counts objects
 * by page and only helps to find the place. The logs are filled after the first round, so that the
 * later filling rounds already start with long lists.
 */
#include "tests/wander/rounds.h"

#include <malloc.h>

#include <algorithm>
#include <cstdio>
#include <map>

#include "app/steps.h"
#include "engine/draw/texture.h"
#include "engine/input/hand.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"
#include "engine/task/tasks.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "social/chat/chat_type.h"
#include "tests/support/pages.h"
#include "tests/wander/game.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
// The address sanitizer brings its own allocator, whose blocks the C library's statistics do not
// count.
static size_t usedBytes() { return __sanitizer_get_current_allocated_bytes(); }
#else
static size_t usedBytes() { return mallinfo2().uordblks; }
#endif

namespace {

constexpr int kRoundsToFill = 3;  // the visits themselves make letters, friends and logs

using Crowd = std::map<std::string, int>;

// How many objects each page has, by the path to it.
void count(const Object& object, std::string path, int depth, Crowd& all) {
    // The root has depth 0, so pages lie at depth 3. Deeper objects keep the path of their page:
    // one with 40 objects below it counts 41 under a single path.
    constexpr int kPages = 3;  // below the root, the canvas and what holds the pages
    if (depth <= kPages) path += "/" + object.name();
    all[path]++;
    for (const Object* child : object.children()) count(*child, path, depth + 1, all);
}

Crowd crowd() {
    Crowd all;
    for (const auto& scene : Scene::open())
        for (const Object* root : scene->roots()) count(*root, scene->name(), 0, all);
    // Objects that outlive their scene have no scene name, so their paths begin with a slash.
    for (const Object* root : Scene::survivors().roots()) count(*root, "", 0, all);
    return all;
}

void tellGrowth(const Crowd& before, const Crowd& now) {
    // A path that is new counts from 0; one that has vanished or shrunk is not told.
    for (const auto& [path, objects] : now) {
        const auto it = before.find(path);
        if (const int more = objects - (it == before.end() ? 0 : it->second); more > 0)
            std::printf("  %d more in %s\n", more, path.c_str());
    }
}

// The initialisers measure at the moment a Load is made, so declaring one is already the snapshot.
struct Load {
    int objects = World::objectCount(), textures = Texture::count(), tasks = Tasks::count();
    size_t bytes = usedBytes();
};

void visit(Game& game, const Page& page) {
    game.forgetPath(), game.note(page.name);
    Steps steps(page.steps);
    try {
        // Gives up after 900 frames without an error; the way home below is taken in either case.
        for (int frames = 0; frames < 900 && steps.go(); frames++) game.run(1);
    } catch (const GameError&) {
        // An earlier page may have closed the way: a guild is founded only once.
    }
    game.goHome([] { Hand::key(Key::Escape); });
}

// Chats and logs forget their oldest lines, but only when they are full: all that were read get more than they keep.
void fillLogs(Game& game, const std::vector<Page>& pages) {
    constexpr int kLines = 60, kSecondsForOne = 61, kDraws = 10;
    // A copy, since the game runs inside the loop and answers may change the original.
    const Map<Text, int> talks = ClientData::instance->talkID.copy();
    for (int i = 1; i <= kLines; i++) {
        // The shift grows with each line, 61, 122 and at last 3660 seconds, so that no two lines
        // fall into the same minute.
        game.server.shiftClock(i * kSecondsForOne);
        // A talk's key is the name of its type, one separator and the rest, which is sent as the
        // channel. If the key is only the name, the minimum keeps substr within the text and the
        // rest is empty.
        for (const ChatType type : {ChatType::global, ChatType::knight, ChatType::card})
            for (const auto& [talk, seen] : talks)
                if (const std::string name(nameOf(type)); talk.starts_with(name))
                    ServerAPI::UpdateChat(int(type), "all", talk.substr(std::min(talk.size(), name.size() + 1)), "",
                                          nullptr);
        ServerAPI::GetMyKnightInfo(nullptr);
        game.run(1);
        game.settle();
    }
    const auto log = std::ranges::find(pages, "gacha_log", &Page::name);
    for (int i = 0; i < kDraws && log != pages.end(); i++) visit(game, *log);
}

}  // namespace

void goRounds(Game& game, int count) {
    if (count < 1) throw GameError("without a round after those that fill the lists, nothing is checked");
    const std::vector<Page> pages = readPages("tests/pages/pages.txt");
    game.goHome([] { Hand::key(Key::Escape); });
    Load first;
    Crowd before;
    // With a count of 4 there are seven rounds: three that fill and four that are measured against
    // the third.
    for (int round = 1; round <= kRoundsToFill + count; round++) {
        for (const Page& page : pages) visit(game, page);
        if (round == 1) fillLogs(game, pages);
        game.run(300);
        // Must come before the measurement, or what the server has noted of the requests would
        // count as growth.
        game.server.forgetReceived();
        const Load now;
        std::printf("round %d: %d objects, %d textures, %d tasks, %zu bytes\n", round, now.objects, now.textures,
                    now.tasks, now.bytes);
        const Crowd after = crowd();
        // After the first round there is nothing to compare with, and every object would be told
        // as new.
        if (round > 1) tellGrowth(before, after);
        before = after;
        std::fflush(stdout);
        // While the lists fill, the measure moves along and the check below compares a round with
        // itself. After that it stands still, so slow growth adds up until it shows.
        if (round <= kRoundsToFill) first = now;
        constexpr double kNews = 1.02;  // messages, gifts and logs that the visits themselves have made
        // From 5000 objects, 5099 pass and 5101 do not; textures and tasks may not grow by even
        // one.
        if (now.objects > first.objects * kNews || now.textures > first.textures || now.tasks > first.tasks ||
            double(now.bytes) > double(first.bytes) * kNews)
            throw Stuck("something piles up");
    }
}
