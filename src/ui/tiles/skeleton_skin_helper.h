#pragma once
#include "engine/scene/slot.h"

class Figure;
struct UserInfo;
enum class Gender;

// Dresses the figure of a player's character with the chosen face and hair.
class SkeletonSkinHelper : public Component {
    COMPONENT(SkeletonSkinHelper, Component)
public:
    SLOT(Figure, Skeleton);
    FIELD(int, FaceID) = 1;
    FIELD(int, HairID) = 1;
    FIELD(Text, Mood);  // a skin over these; empty: none

    Gender GetCacheGender() const { return cacheGender; }
    void SetCacheGender(Gender gender) { cacheGender = gender; }

    void Refresh();

protected:
    virtual List<Text> skins() const;

private:
    Gender cacheGender{};
};

// The same for small figures, whose skins carry the gender's number.
class SkeletonAvatarHelper : public SkeletonSkinHelper {
    COMPONENT(SkeletonAvatarHelper, SkeletonSkinHelper)
public:
    FIELD(int, Gender) = 0;

    static void Dress(Figure& figure, const UserInfo& player);

protected:
    List<Text> skins() const override;
};
