/*
 * Fills one list for each Choice with tiles and keeps the marks in step with the flag. A tile
 * passes its choice to the flag, whose changed callback leads back to markChosen(). The two sides
 * meet through the uid of a tile, which is its place in options().
 */
#include "social/guild/ui_knight_flag_editor.h"

#include "core/co_routine_hub.h"
#include "engine/text/format.h"

DEFINE_COMPONENT(UIKnightFlagEditor)
DEFINE_COMPONENT(UIKnightFlagTile)

using Choice = UIKnightFlagIcon::Choice;

void UIKnightFlagEditor::onEnabled() {
    // A copy, because the flag edits its own record in place; Restore() would otherwise bring back
    // the edited values.
    before = New<KnightInfo::Flag>(*flag->GetFlag());
    flag->changed = On(this, [this] { markChosen(); });
    for (int i = 0; i < lists.count(); i++) {
        const auto fill = [this, kind = Choice(i)](int place, int id, UIKnightFlagTile& tile, bool&) {
            tile.Setup(*flag, kind, place, id);
        };
        lists[size_t(i)]->SetSort(BaseScrollView::SortByNumericNameAscending);
        CoRoutineHub::GetInstance()->startTask(lists[size_t(i)]->ShowList<UIKnightFlagTile>(
            UIKnightFlagIcon::options(Choice(i)), On(this, fill), On(this, [this] { markChosen(); })));
    }
}

void UIKnightFlagEditor::markChosen() {
    for (int i = 0; i < lists.count(); i++) {
        BaseScrollView& list = *lists[size_t(i)];
        // The place is looked up, not the id: with the options 10, 20, 30 and 20 chosen, the uid
        // is "1".
        const Text uid = format("{0}", UIKnightFlagIcon::options(Choice(i)).indexOf(flag->chosen(Choice(i))));
        list.Choose(uid);
        if (const auto tile = list.GetObject(uid)) list.ScrollView->reveal(tile->object());
    }
}

void UIKnightFlagTile::Setup(UIKnightFlagIcon& newFlag, Choice newKind, int place, int newID) {
    flag = newFlag;
    kind = newKind;
    id = newID;
    SetupUID(format("{0}", place));
    UIKnightFlagIcon::showOption(*picture, kind, id);
}
