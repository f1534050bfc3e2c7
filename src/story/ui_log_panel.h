#pragma once
#include "engine/base/empty.h"
#include "engine/sound/audio_clip.h"
#include "ui/lists/base_scroll_view.h"

// What has been said in a story so far.
class UILogPanel : public Component {
    COMPONENT(UILogPanel, Component)
public:
    SLOT(BaseScrollView, listView);
    OPERATION(Close)

    void Add(Text name, Text log, Text cv);
    void Clear() { entries.clear(); }
    void Close() { object().active(false); }

protected:
    void onEnabled() override;

private:
    struct Entry {
        Text name, log, cv;
    };
    List<Entry> entries = kEmpty;
};

// A line of it, with the voice that spoke it.
class UILogObject : public BaseScrollViewObject {
    COMPONENT(UILogObject, BaseScrollViewObject)
public:
    SLOT(UILabel, NameLabel);
    SLOT(UILabel, Label);
    SLOT(Object, cvButton);
    OPERATION(ReplayCV)

    void Setup(const Text& name, const Text& content, const Text& cv);
    void ReplayCV();

private:
    Shared<AudioClip> cvClip;
};
