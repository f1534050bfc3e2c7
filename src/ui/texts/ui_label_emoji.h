#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_texture.h"
#include "ui/texts/emoji_provider.h"

using EmojiAlignment = SymbolAlign;

// A label with small pictures in its text. They lie over everything else in the panel and are never tinted.
class UILabelEmoji : public UILabel {
    COMPONENT(UILabelEmoji, UILabel)
public:
    SLOT(EmojiProvider, mEmojiProvider);
    FIELD(bool, mUseEmojis) = true;

    bool useEmojis() const { return mUseEmojis; }
    void useEmojis(bool on);
    // Wanted, and there is a source for them.
    bool hasEmojis() const { return mUseEmojis && mEmojiProvider; }
    Ref<EmojiProvider> emojiProvider() const { return mUseEmojis ? Ref<EmojiProvider>(mEmojiProvider) : nullptr; }
    void emojiProvider(Ref<EmojiProvider> provider);
    // Where a line's text stands beside a picture that is higher than it.
    EmojiAlignment emojiAlignment() const { return symbolAlign(); }
    void emojiAlignment(EmojiAlignment alignment) { symbolAlign(alignment); }

    // The widget that shows the pictures; none before the first one was needed.
    Ref<UITexture> emojiTexture() const;

protected:
    void onEnabled() override;
    void paint(std::vector<WidgetQuads>& out) override;

private:
    // The source may be gone before the label.
    struct Emojis : SymbolSource {
        explicit Emojis(const UILabelEmoji& label) : label(label) {}
        const TextSymbol* match(std::string_view text, int character) const override;
        const UILabelEmoji& label;
    };
    void ProcessText();
    UITexture& makeEmojiTexture();

    Emojis emojis_{*this};
};

// Switches the pictures of a label on and off.
class SwitchUseEmoji : public Component {
    COMPONENT(SwitchUseEmoji, Component)
public:
    SLOT(UILabelEmoji, label);
    OPERATION(OnClick)
    void OnClick() { label->useEmojis(!label->useEmojis()); }
};
