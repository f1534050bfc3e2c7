/*
 * Turns face and hair numbers into skin names and puts them on the figure as one list. Refresh
 * asks the virtual skins(), so the derived class changes only the names; Dress fills the fields
 * before it calls Refresh.
 */
#include "ui/tiles/skeleton_skin_helper.h"

#include "engine/figure/figure.h"
#include "engine/text/format.h"
#include "net/user_info.h"

DEFINE_COMPONENT(SkeletonSkinHelper)
DEFINE_COMPONENT(SkeletonAvatarHelper)

void SkeletonSkinHelper::Refresh() { Skeleton->skins(skins()); }

List<Text> SkeletonSkinHelper::skins() const {
    const List<Text> worn{format("face{0}", FaceID), format("hair{0}", HairID)};
    if (!Mood.empty()) worn.add(Mood);
    return worn;
}

List<Text> SkeletonAvatarHelper::skins() const {
    // Gender 1, face 2 and hair 3 give "1", "1_face2" and "1_hair3".
    return {format("{0}", Gender), format("{0}_face{1}", Gender, FaceID), format("{0}_hair{1}", Gender, HairID)};
}

void SkeletonAvatarHelper::Dress(Figure& figure, const UserInfo& player) {
    auto& helper = figure.object().getOrAdd<SkeletonAvatarHelper>();
    helper.Skeleton = &figure;
    helper.Gender = int(player.gender);
    helper.HairID = player.hairID;
    helper.FaceID = player.faceID;
    helper.Refresh();
}
