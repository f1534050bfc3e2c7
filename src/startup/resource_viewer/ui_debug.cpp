/*
 * Fills lists from the rows of ResourceListData and shows what is chosen in them. Each OnLabel
 * method goes through open, which clears the view, switches on the parts it needs and fills the
 * left list with entries; the callback of an entry leads to one of the show methods. Models,
 * figures and audio bundles fill a second list in turn, with animations, skins or sounds. The
 * objects on show are kept in last3D, lastBG3D and lastCG, so that the next choice can destroy
 * them.
 */
#include "startup/resource_viewer/ui_debug.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/local_database.h"
#include "core/music_manager.h"
#include "core/system_sfx.h"
#include "engine/camera/ambient_light.h"
#include "engine/figure/figure.h"
#include "engine/template/template.h"
#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "startup/resource_viewer/ui_debug_camera_setting.h"
#include "story/event_mode.h"

DEFINE_COMPONENT(UIDebug)
DEFINE_COMPONENT(UIDebugItem)

void UIDebugItem::Setup(const Text& title, const Text& subtitle, Callback<> choose) {
    Title->text(title);
    Subtitle->text(subtitle);
    Callback_ = std::move(choose);
}

void UIDebug::onFirstFrame() {
    // Without text for the table, ResourceListData keeps the rows it has.
    if (const Text table = LocalDatabase::GetTable("ResourceList.json"); !table.empty())
        ResourceListData::GetInstance()->SetDataInfo(table);
    // Set before OnLabel3DModel below fills the lists for the first time.
    for (const auto& list : {LeftItemPanel, AudioPanel, AnimationPanel})
        list->SetSort(BaseScrollView::SortByNumericNameAscending);
    OnLabel3DModel();
    AmbientLight::color = {0.6f, 0.6f, 0.6f, 0.6f};
    MusicManager::stop(1);
}

void UIDebug::Close() {
    // ReplayBGM is static and needs nothing of this object, so it may follow the destroy. It makes
    // up for the music stopped in onFirstFrame.
    object().destroy();
    LobbyMode::ReplayBGM();
}

// --- Catalogues

void UIDebug::CloseAllUI() {
    // These belong to the page and are only hidden, lastSkeleton too, while the objects below were
    // made for one choice and are destroyed. lastBG3D is in neither list: a background stays
    // through a change of catalogue until ChangeModel replaces it.
    for (Object* const part : {&*NormalBG, &LeftItemPanel->object(), &AudioPanel->object(), &AnimationPanel->object(),
                               &CameraPanel->object(), &lastSkeleton->object()})
        part->active(false);
    // Pointers to the members, so that the null reaches them and not a copy.
    for (Ref<Object>* const shown : {&lastCG, &last3D})
        if (*shown) (*shown)->destroy(), *shown = nullptr;
}

// CloseAllUI must come first: it hides the same panels that parts may name, and would undo their
// switching on.
void UIDebug::open(const Text& title, std::initializer_list<Object*> parts, const List<Entry>& entries) {
    CloseAllUI();
    Caption->text(title);
    LeftItemPanel->object().active(true);
    for (Object* const part : parts) part->active(true);
    fill(LeftItemPanel, entries);
}

// Picks the rows of one catalogue in the order of the table. Each callback holds its own copy of
// the row handle and of the method pointer, so it still works when the loop is long over.
List<UIDebug::Entry> UIDebug::entriesOf(const char* catalog, void (UIDebug::*choose)(const Row&)) {
    List<Entry> entries = kEmpty;
    for (const Row& row : ResourceListData::GetInstance()->GetTable())
        if (row->Catalog == catalog) entries.add(entryOf(row, On(this, [=, this] { (this->*choose)(row); })));
    return entries;
}

// Effects go by their note, everything else by its asset. Row 12 of bundle "bgm" gets the subtitle
// "bgm-12".
UIDebug::Entry UIDebug::entryOf(const Row& row, Callback<> choose) {
    return {row->Catalog == "Effects" ? row->Note : row->Asset, row->Bundle + "-" + toText(row->ID), std::move(choose)};
}

// ShowList is a routine run as a task, so callers must not count on the rows being there when fill
// returns.
void UIDebug::fill(const Slot<BaseScrollView>& list, const List<Entry>& entries) {
    startTask(list->ShowList<UIDebugItem>(
        entries,
        [](int i, const Entry& entry, UIDebugItem& row, bool&) {
            row.Setup(entry.title, entry.subtitle, entry.choose);
            // The index keeps entries with the same title apart: number 7, "idle", becomes
            // "007_idle".
            row.SetupUID(format("{0:000}_{1}", i, entry.title));
        },
        nullptr, 1));
}

void UIDebug::OnLabel3DModel() {
    open("Character 3D Model", {&AnimationPanel->object(), &CameraPanel->object()},
         entriesOf("Model", &UIDebug::showModel));
    // No model is chosen yet, so nothing of an earlier choice may stay listed.
    fill(AnimationPanel, kEmpty);
}
void UIDebug::OnLabelWeaponModel() {
    open("Weapon 3D Model", {&CameraPanel->object()}, entriesOf("WeaponModel", &UIDebug::showWeapon));
}
// AnimationPanel is left off here; showSkins switches it on once a figure is set up.
void UIDebug::OnLabelSkeleton() {
    open("Character Figure", {&*NormalBG, &lastSkeleton->object()}, entriesOf("CharSpine", &UIDebug::showFigure));
}
void UIDebug::OnLabelCG() { open("Character CG", {&*NormalBG}, entriesOf("CharCG", &UIDebug::showPicture)); }
void UIDebug::OnLabelEffects() {
    open("Effects Resource", {&CameraPanel->object()}, entriesOf("Effects", &UIDebug::showEffect));
    // Effects play before this background, which takes the place of the one shown last.
    ChangeModel(lastBG3D, "batbg", "SCENE_999", BG3DRoot);
}
void UIDebug::OnLabelBG() {
    open("Background", {&CameraPanel->object()}, entriesOf("Background", &UIDebug::showBackground));
}
void UIDebug::OnLabelEvent() { open("Event Text", {&*NormalBG}, entriesOf("Event", &UIDebug::playEvent)); }

// Audio has two steps: the left list names each bundle once, and choosing one fills AudioPanel.
// Rows of the bundles bgm, voice, bgm give two entries, bgm and voice.
void UIDebug::OnLabelAudio() {
    List<Text> bundles = kEmpty;
    for (const Row& row : ResourceListData::GetInstance()->GetTable())
        if (row->Catalog == "Audio" && !bundles.contains(row->Bundle)) bundles.add(row->Bundle);
    List<Entry> entries = kEmpty;
    for (const Text& bundle : bundles)
        entries.add({bundle, "Audio Bundle", On(this, [=, this] { showSounds(bundle); })});
    open("Audio Resource", {&*NormalBG, &AudioPanel->object()}, entries);
    fill(AudioPanel, kEmpty);
}

// --- What they show

constexpr float kMetre = 2000;  // in units of the stage for models

// Takes the member by reference and stores the result even when it is null, so the member doesn't
// go on naming the destroyed object. Callers that place the object must check the result first, as
// showWeapon does.
Ref<Object> UIDebug::ChangeModel(Ref<Object>& last, const Text& bundle, const Text& name, const Ref<Object>& parent) {
    if (last) last->destroy();
    return last = FileManager::OpenUI(bundle, name, parent, true);
}

void UIDebug::showModel(const Row& row) {
    // The old model goes before the new one is loaded, so a failed load leaves the stage empty.
    if (last3D) last3D->destroy(), last3D = nullptr;
    const auto model = FileManager::Load3D(row->Bundle, row->Asset);
    if (!model) return;
    last3D = model->make(Char3DRoot);
    // Multiplies the scale the model came with, so 0.5 becomes 3.5; showWeapon sets a plain 7
    // instead.
    last3D->position({}), last3D->angles({0, 180, 0}), last3D->scale(last3D->scale() * 7);
    List<Entry> animations = kEmpty;
    // A model without a figure or its data leaves the list empty, which still replaces the
    // animations of the model before.
    if (const Ref<Figure> figure = last3D->getInChildren<Figure>(); figure && figure->data())
        for (const auto& [name, motion] : figure->data()->animations)
            animations.add({name, "", [figure, name = Text(name)] {
                                // The list can outlast the model, so the handle is tested at the
                                // time of the choice.
                                if (figure) figure->animation(name);
                            }});
    fill(AnimationPanel, animations);
}

void UIDebug::showWeapon(const Row& row) {
    if (!ChangeModel(last3D, row->Bundle, row->Asset, Char3DRoot)) return;
    // 0.6 of kMetre is a height of 1200.
    last3D->position({0, 0.6f * kMetre, 0}), last3D->angles({-90, 0, 0}), last3D->scale(7);
}

void UIDebug::showFigure(const Row& row) {
    // Hidden until the figure is set up, since the skins listed belong to the one before.
    // Setup_big gets showSkins as its callback.
    AnimationPanel->object().active(false);
    startTask(lastSkeleton->Setup_big(numberOr(row->Asset, 0), nullptr, On(this, [this] { showSkins(); })));
}

void UIDebug::showSkins() {
    const Ref<Figure>& figure = lastSkeleton->skeletonChar;
    if (!figure || !figure->data()) return;
    List<Entry> skins = kEmpty;
    // Skins are found by counting 00, 01, 02 and so on up to the first that is missing: with 00,
    // 01 and 03, only the first two are listed.
    for (int i = 0; figure->hasSkin(format("{0:00}", i)); i++) {
        const Text skin = format("{0:00}", i);
        skins.add({skin, "", On(this, [=, this] {
                       // Skin "01" plays "emo_01" and then "idle" where the figure has that
                       // animation; otherwise no animations are named.
                       const Text mood = "emo_" + skin;
                       const bool hasMood = lastSkeleton->skeletonChar->hasAnimation(mood);
                       lastSkeleton->ChangeSkinAndAnimate(skin, hasMood ? List<Text>{mood, "idle"} : nullptr);
                   })});
    }
    AnimationPanel->object().active(true);
    fill(AnimationPanel, skins);
}

void UIDebug::showPicture(const Row& row) {
    // OnLabelCG switched this on for the empty page; the picture takes its place.
    NormalBG->active(false);
    ChangeModel(lastCG, row->Bundle, row->Asset, UIRoot);
}

void UIDebug::showEffect(const Row& row) {
    const auto effect = FileManager::LoadFX(row->Bundle, row->Asset);
    if (!effect) return;
    // Not kept in a member: effects may overlap, and each is removed by its own delayed call, not
    // by CloseAllUI. The handle is tested there because the object may be gone earlier.
    const Ref<Object> made = effect->make(Char3DRoot);
    made->position({0, kMetre, 0}), made->scale(7);
    callLater(row->Asset, 5, [made] {
        if (made) made->destroy();
    });
}

void UIDebug::showSounds(const Text& bundle) {
    List<Entry> sounds = kEmpty;
    for (const Row& row : ResourceListData::GetInstance()->GetTable()) {
        if (row->Catalog != "Audio" || row->Bundle != bundle) continue;
        // Holds only the row, not this. Bundle "bgm" goes to the music player, and every other
        // bundle is played as a sound effect from the same "bundle/asset" path.
        Entry entry = entryOf(row, [row] {
            const Text path = row->Bundle + "/" + row->Asset;
            if (row->Bundle == "bgm")
                MusicManager::play(FileManager::LoadBGM(path), 1, 1);
            else
                SystemSFX::GetInstance()->Play(path);
        });
        // Replaces the title from entryOf, which has the asset alone.
        entry.title = row->Asset + ": " + row->Note;
        sounds.add(entry);
    }
    fill(AudioPanel, sounds);
}

void UIDebug::showBackground(const Row& row) { ChangeModel(lastBG3D, row->Bundle, row->Asset, BG3DRoot); }

void UIDebug::playEvent(const Row& row) {
    // Each choice opens a new page and hands it to EventMode::Play; no member keeps it.
    const Ref<Object> page = FileManager::OpenUI("prefab", "EventMode", UIRoot, true);
    startTask(EventMode::Play(page, row->Bundle + "/" + row->Asset, ""));
}
