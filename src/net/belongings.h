#pragma once
#include <map>
#include <set>

#include "net/client_data.h"

// What the player owned at one moment. When a reply was lost, it tells what has come all the same.
class Belongings {
public:
    Belongings();
    List<Shared<Stuff>> gained() const;  // since then

private:
    static std::map<int, int> amounts();
    static Map<Text, Shared<Asset>> things();

    std::map<int, int> amounts_ = amounts();
    std::set<std::string> things_;
    std::set<std::pair<int, std::string>> passes_;  // with their ends
};
