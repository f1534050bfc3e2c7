#pragma once
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Something that goes wrong on purpose. Written as "KIND=VALUE@FUNCTION*TIMES"; all but the kind may be left out:
//
//   error=401@GetUserData*3   the next three calls of this function fail with this error text
//   refuse=-1:not today       the reply has this errorCode, and a text for the player
//   maintenance               the server is closed
//   empty   null   broken     a reply without text, with "null", with half a JSON text
//   garbled                   the reply's envelope is fine, but its content cannot be deciphered
//   slow=2.5                  answers after so many seconds
//   late=2.5                  its answer is on the way for so long, and tells what was true before
//   status=500                an HTTP error
//   strange@GetUserData       the reply has things that no table of the client knows, as after a new release
//   odd=7@GetUserData         one value of it is of another kind; the number chooses which
//   half@ReceiveGifts         the reply breaks off in the middle, when everything is done on the server
//
// A function that starts with "/" is a file, or the start of its path: half@/table/
//
// refuse=-5@DoAction/equip/bind concerns a single action.
//
// Without @FUNCTION it concerns every call of the game; without *TIMES it happens once, with *0 for ever.
struct Fault {
    explicit Fault(std::string_view text);
    bool concerns(std::string_view function) const;

    std::string kind, value, function;
    int times = 1;
};

// The faults that are still to come; may be used from any thread.
class Faults {
public:
    void add(std::string_view text);
    void clear();
    std::optional<Fault> take(std::string_view function, std::string_view kind);

private:
    std::mutex mutex_;
    std::vector<Fault> list_;
};
