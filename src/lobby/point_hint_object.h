#pragma once
#include "engine/scene/slot.h"
#include "lobby/point_hint.h"

// Which part of the key names the widget: the whole type, a tab, a thing on it ...
enum class PointHintLevel { Top, A, B, C, D, E, F };

// A widget with a red dot for what is new. One of the level Top shows it by itself; whoever fills the others builds
// their key, part by part, and asks the lobby's hints:
//
//   card->AddKey("DAILY"), card->AddKey("12"), card->SetupKey();
//   card->displayObj->active(!LobbyMode::instance->pointHintManager->CheckClientPointHintData(*card));
class PointHintObject : public Component {
    COMPONENT(PointHintObject, Component)
public:
    SLOT(Object, displayObj);  // the dot
    FIELD(PointHintType, pointHintType) = PointHintType::Cashier;
    FIELD(PointHintLevel, level) = PointHintLevel::Top;
    Text mainKey;

    // Parts that come after the key was built change nothing. They must hold no "_".
    void AddKey(const Text& key);
    void SetupKey();
    Text GetLevelKey() const;

protected:
    void onCreated() override;

private:
    List<Text> keyList = kEmpty;
};
