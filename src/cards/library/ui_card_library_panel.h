#pragma once
#include "engine/toolkit/ui_label.h"

class BaseScrollView;
class DataSource;
class UISortNFilterHint;
struct Card;
template <class T>
struct Listed;

// Every card of the game, met or not: the part of the library for companions and memories, or for foes.
class UICardLibraryPanel : public Component {
    COMPONENT(UICardLibraryPanel, Component)
public:
    enum class LibraryType : int { Unit = 0, Ability = 1, Memory = 2 };

    FIELD(bool, isEnemy) = false;
    SLOT(BaseScrollView, scrollView);
    SLOT(BaseScrollView, libraryAbilityStatusScrollView);  // of cards that give something to everyone
    SLOT(UISortNFilterHint, sfoHint);
    SLOT(DataSource, libraryAbilityDataSource);  // what they give together
    SLOTS(UILabel, sizes);                       // how many there are of each type
    OPERATION(SwitchLibrary)

    void SwitchLibrary(int libraryType);
    void OpenProfile(int cardID) const;

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    List<Shared<Card>> cardsOf(LibraryType type) const;
    List<Listed<Card>> listedRows() const;
    void SwitchSortFilter();
    Routine ShowList();
    void showWhole();
    void rememberFoes();

    LibraryType currentWatching = LibraryType::Unit;
    List<int> cardList;        // as they are listed
    List<int> foes_ = kEmpty;  // against whom the player has won
};
