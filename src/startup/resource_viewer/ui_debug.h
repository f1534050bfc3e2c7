#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/resource_list_data.h"
#include "ui/lists/base_scroll_view.h"

class MyUnitSprite;
class UIDebugCameraSetting;

// Shows the game's assets, a catalogue at a time, as the table "ResourceList" names them. For developers: no page of
// the game leads here.
//   ./run --headless --hall --open UIDebug --seconds 1 --picture viewer.png
class UIDebug : public Component {
    COMPONENT(UIDebug, Component)
public:
    SLOT(Object, UIRoot);  // holds pictures and stories
    SLOT(Object, NormalBG);
    SLOT(UILabel, Caption);
    SLOT(BaseScrollView, LeftItemPanel);
    SLOT(BaseScrollView, AudioPanel);      // the sounds of the chosen bundle
    SLOT(BaseScrollView, AnimationPanel);  // the animations or skins of what is shown
    SLOT(UIDebugCameraSetting, CameraPanel);
    SLOT(MyUnitSprite, lastSkeleton);
    // The stage before the camera.
    SLOT(Object, BG3DRoot);
    SLOT(Object, Char3DRoot);

    OPERATION(OnLabel3DModel)
    OPERATION(OnLabelWeaponModel)
    OPERATION(OnLabelSkeleton)
    OPERATION(OnLabelCG)
    OPERATION(OnLabelEffects)
    OPERATION(OnLabelAudio)
    OPERATION(OnLabelBG)
    OPERATION(OnLabelEvent)
    OPERATION(Close)
    void OnLabel3DModel();
    void OnLabelWeaponModel();
    void OnLabelSkeleton();
    void OnLabelCG();
    void OnLabelEffects();
    void OnLabelAudio();
    void OnLabelBG();
    void OnLabelEvent();
    void Close();

protected:
    void onFirstFrame() override;

private:
    using Row = Shared<ResourceListData::Information>;
    struct Entry {
        Text title, subtitle;
        Callback<> choose;
    };
    void CloseAllUI();
    void open(const Text& title, std::initializer_list<Object*> parts, const List<Entry>& entries);
    List<Entry> entriesOf(const char* catalog, void (UIDebug::*choose)(const Row&));
    static Entry entryOf(const Row& row, Callback<> choose);
    void fill(const Slot<BaseScrollView>& list, const List<Entry>& entries);
    static Ref<Object> ChangeModel(Ref<Object>& last, const Text& bundle, const Text& name, const Ref<Object>& parent);

    void showModel(const Row& row);
    void showWeapon(const Row& row);
    void showFigure(const Row& row);
    void showSkins();
    void showPicture(const Row& row);
    void showEffect(const Row& row);
    void showSounds(const Text& bundle);
    void showBackground(const Row& row);
    void playEvent(const Row& row);

    Ref<Object> last3D, lastBG3D, lastCG;
};

class UIDebugItem : public BaseScrollViewObject {
    COMPONENT(UIDebugItem, BaseScrollViewObject)
public:
    SLOT(UILabel, Title);
    SLOT(UILabel, Subtitle);
    OPERATION(OnEvent)

    void Setup(const Text& title, const Text& subtitle, Callback<> choose);
    void OnEvent() { Callback_(); }

private:
    Callback<> Callback_;
};
