#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/web/transfer.h"

// Starts transfers and moves them on. They run side by side; whoever needs one waits until it is done().
class Transfers {
public:
    // High ones start at once; of the others only a few run at a time.
    enum class Priority { Normal, High };
    using Headers = std::vector<std::pair<std::string, std::string>>;

    // Takes http(s) addresses only, since most of them come from outside.
    static Shared<Transfer> get(const std::string& url, Priority priority = Priority::Normal);
    // Also those of local files: for addresses that the program has made itself.
    static Shared<Transfer> getOwn(const std::string& url, Priority priority = Priority::Normal);
    static Shared<Transfer> post(const std::string& url, std::string body, const Headers& headers,
                                 Priority priority = Priority::High);

    // The path behind "file://..." or a plain path, without the "?R=..." that addresses may carry. None for the web.
    static Text localFile(std::string_view url);

    // Once a frame: takes in what has arrived.
    static void deliver();
    // Whether any transfer is still running; frames then keep real pace.
    static bool busy();
    // Waits like any other pause of the program, but the network goes on meanwhile.
    static void sleep(double seconds);

    // What takes longer ends as an error, in seconds: nothing moves, or a download only crawls; a whole post.
    static double silenceLimit, callLimit;
    // What is larger ends as an error too, in bytes: the reply to a post; a download.
    static size_t largestReply, largestDownload;

private:
    static void startWaiting();
    static void finishEnded();
};
