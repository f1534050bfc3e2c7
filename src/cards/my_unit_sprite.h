#pragma once
#include "engine/base/callback.h"
#include "engine/records/value_types.h"
#include "engine/scene/slot.h"
#include "engine/task/tasks.h"
#include "masterdata/card_data.h"

class CharIconHelper;
class Figure;
class Material;
class SkeletonAvatarHelper;
class SkeletonSkinHelper;
class Tweener;
class UILabel;
class UISprite;
class UITexture;
class UIWidget;
enum class CVType : int;
enum class Gender;

// The one display of characters: as icon, standing picture, battle or map figure, and with what they say. A layout
// gives it the parts that it needs (the piece `character` has all of them); what belongs to a missing part does
// nothing. The main character wears what its player chose, oneself where no profile is given.
//
//   face->Setup_small(card);
//   CoRoutineHub::GetInstance()->startTask(hero->Setup_big(card));
//
// The latest set-up of a standing picture counts, however long an earlier one still loads.
class MyUnitSprite : public Component {
    COMPONENT(MyUnitSprite, Component)
public:
    using Row = CardData::Row;
    using Profile = Shared<UserInfo>;

    SLOT(Tweener, tweener);  // its own fading in
    void OpenTweener();
    void SetZAxisByIndex(int index);
    void SetColor(Color color);                          // of everything but battle and map figures
    void SetImgColor(Color color);                       // of the icon
    void SetMaterial(const Shared<Material>& material);  // of the standing picture; none: as it is
    void Clear();

    // --- Icon (my_unit_sprite_icon.cpp)
    SLOT(UISprite, sprite);
    SLOT(Object, MainCharIconTransform);
    FIELD(int, mainCharIconBaseDepth) = 0;

    void Setup_small(int cardID, const Profile& profile = nullptr);
    void Setup_small(const Row& card, const Profile& profile = nullptr);
    void Setup_small(std::string_view atlas, std::string_view name);
    void Clear_small();

    // --- Standing picture (my_unit_sprite_standing.cpp)
    SLOT(UITexture, texture);
    SLOT(Object, skeletonCharRoot);
    SLOT(Object, skeletonCharTemplate);
    SLOT(Object, character3DRoot);
    FIELD(int, skeletonCharSortOrder) = 1;
    FIELD(bool, skeletonCharAutoDestroyWhenDisable) = true;
    Ref<Figure> skeletonChar;

    // Of a card or of a story's picture.
    Routine Setup_big(int cardID, Profile profile = nullptr, Callback<> cb = nullptr);
    // With setupSD its battle and map figures too. Some cards move only from a limit on.
    Routine Setup_big(Row card, Profile profile = nullptr, bool setupSD = false, Callback<> cb = nullptr,
                      int limit = 0);
    Routine Setup_big_skeleton(Text bundle, Text asset, Callback<> cb = nullptr);
    void Setup_big_texture(std::string_view bundle, std::string_view asset, const Callback<>& cb = nullptr);
    bool Setup_3D(std::string_view bundle, std::string_view asset);
    void Clear_big();
    // Whether this is the standing picture that is shown.
    bool IsSameCard(int cardID, Row card = nullptr, Profile profile = nullptr) const;

    // For a callback that needs both: the picture that is ready, and a caller that is.
    void PresetBeforeSetup(Callback<> cb);
    void SetupCallback_setup();
    void SetupCallback_calling();

    void SetSkeletonRootPosition(const Row& card);
    void CancelSkeletonPositionOffset();
    void SetOrder(int order);
    void UpdateSortOrder(int order);
    bool CanRefreshSkeleton(Gender gender) const;
    bool RefreshSkeleton(int hair, int face);

    // --- How the standing figure looks and moves (my_unit_sprite_pose.cpp)
    void SetSkeletonInit(Text skin, List<Text> animations);  // for the next one
    void ChangeSkinAndAnimate(const Text& skin, List<Text> animations);
    static bool SetSkinCheck(Figure& figure, const Text& skin);
    void AttackAnimation();
    void WoundAnimation();
    void CheerAnimation();  // a battle figure does it too
    void LookAside();       // so does this: towards a rival, whatever else it does then

    // --- Battle and map figures (my_unit_sprite_battle.cpp)
    SLOT(Object, skeletonBattleCharRoot);
    SLOT(Object, skeletonBattleCharTemplate);
    SLOT(Object, skeletonMapCharRoot);
    SLOT(Object, skeletonMapCharTemplate);
    FIELD(int, skeletonBattleCharSortOrder) = 2;
    FIELD(int, skeletonMapCharSortOrder) = 3;
    FIELD(bool, hasOutline_battleChar) = false;
    FIELD(Color, outlineColor_battleChar);
    Ref<Figure> skeletonBattleChar, skeletonMapChar;

    // A figure below the root; a usual one where the card has none, or nothing without that.
    static Ref<Figure> Setup_btChar(const Row& card, const Profile& profile, Ref<Figure> old, Ref<Object> root,
                                    Ref<Object> figureTemplate, int order);
    static Ref<Figure> Setup_btChar_default(Ref<Object> root, Ref<Object> figureTemplate, int order);
    static Ref<Figure> Setup_mapChar(const Row& card, const Profile& profile, Ref<Figure> old, Ref<Object> root,
                                     Ref<Object> figureTemplate, int order);
    static Ref<Figure> Setup_mapChar_default(Ref<Object> root, Ref<Object> figureTemplate, int order);
    void Setup_btChar_skeleton(const Row& card, const Profile& profile = nullptr);
    void Setup_mapChar_skeleton(const Row& card, const Profile& profile = nullptr);
    bool CanRefreshBtChar() const;
    bool RefreshBtChar(Gender gender, int hair, int face);
    static void Clear_sd(const Ref<Figure>& figure);

    void IdleAnimation();
    void WalkAnimation();
    void TriggerAttackAnimation(float from = 0);  // seconds of the swing that are left out
    void TriggerWoundAnimation();
    void TriggerDeadAnimation();

    // --- Voice (my_unit_sprite_voice.cpp)
    SLOT(UIWidget, CVPopUpWidget);
    SLOT(UILabel, CVPopUpName);
    SLOT(UILabel, CVPopUpMessage);
    SLOT(Tweener, CVPopUpTweener);
    FIELD(int, unitID_cv) = -1;
    FIELD(Text, unitName_cv) = "";

    void CV_TriggerSpeak(CVType type);
    void CV_Close(bool isForceClose);

    // --- Battle figures of the player's teams, loaded ahead (battle_figure_pool.cpp)
    static void PreloadBtChar_team();
    static void PreloadBtChar(const List<int>& cardIDs);
    static void DestroyPreloadBtChar();

protected:
    void onLateFrame() override;
    void onDisabled() override;

private:
    Task begin(Routine setup);
    void stopSetup();
    Routine showStranger(int cardID, Profile profile, Callback<> cb);
    Routine showCard(Row card, Profile profile, bool setupSD, Callback<> cb, int limit);
    Routine showMain(Row card, Profile profile, Callback<> cb);
    Routine showFigure(Text bundle, Text asset, Callback<> cb);
    Routine loadFigure(Text bundle, Text asset);
    void showTexture(std::string_view bundle, std::string_view asset, const Callback<>& cb);
    bool showModel(std::string_view bundle, std::string_view asset);
    void emptyBig();
    void playOnce(std::string_view animation, bool thenIdle, float from = 0);

    Task setup_;                  // of the standing picture
    Text markLast_big = "";       // names what it shows; empty for nothing and for models
    bool isFigureShown_ = false;  // by the last set-up
    Ref<Figure> coming_;          // still loads
    Ref<Object> character3D;
    Ref<SkeletonSkinHelper> mainCharHelper_big;
    Ref<Figure> shadowed_;  // drawn as a black shape

    Text idle_, wink_, skin_;  // of the card that is shown
    Text init_skin = "";
    List<Text> init_animate;

    Callback<> setupCB;
    bool setup_prepareDone = false, setup_isCalled = false;

    Ref<CharIconHelper> mainCharHelper_small;
    int mainCharGender_small = -1;
    bool cv_needToResetFace = false;
};

// A figure below the root, made from the template; none when there is no such asset.
Ref<Figure> makeFigure(Object& root, const Object& figureTemplate, std::string_view bundle, std::string_view asset,
                       int order);
