#pragma once
#include "net/user_info.h"

struct Castle;
struct Item;
struct KnightInfo;
struct Ranking;
struct Team;

// Another player, as lists, rankings and support picks show him.
struct PlayerData {
    RECORD(PlayerData)
    FIELD(Shared<UserInfo>, profile);
    FIELD(Shared<KnightInfo>, knightInfo);
    FIELD(List<Shared<Card>>, cards);
    FIELD(List<Shared<Item>>, items);
    FIELD(List<Shared<Asset>>, assets);
    FIELD(List<Shared<Team>>, teams);
    FIELD(Shared<Castle>, castle);
    FIELD(Map<Text, List<Shared<Ranking>>>, ranking);
    FIELD(Text, applyMsg);
    FIELD(Map<Text, DateTime>, lastupdate);  // when the support card was last used, by the name of the SupportTime

    int64_t GetLastUseTime(SupportTime timing) const;
    // How long the support card cannot be used yet.
    TimeSpan restOf(SupportTime timing) const;
    bool IsCDing(SupportTime timing) const { return restOf(timing) > TimeSpan(); }
    static constexpr TimeSpan kForEver = TimeSpan::ofTicks(INT64_MAX);
};
