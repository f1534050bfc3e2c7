/*
 * Lets a label find pictures in its text and has a child texture widget draw them. Enabling the
 * label, switching the pictures or changing the provider leads to ProcessText, which sets the
 * symbol source, renews the text and shows or hides the child. The child keeps no picture
 * positions of its own: it reads the label's layout when it is filled, so painting the label marks
 * the child as changed too.
 */
#include "ui/texts/ui_label_emoji.h"

#include <climits>

DEFINE_COMPONENT(UILabelEmoji)
DEFINE_COMPONENT(SwitchUseEmoji)

static constexpr std::string_view kTextureName = "Emoji Texture";

const TextSymbol* UILabelEmoji::Emojis::match(std::string_view text, int character) const {
    return label.hasEmojis() ? label.mEmojiProvider->match(text, character) : nullptr;
}

void UILabelEmoji::onEnabled() {
    UILabel::onEnabled();
    if (hasEmojis()) mEmojiProvider->Setup();
    ProcessText();
}

void UILabelEmoji::useEmojis(bool on) {
    mUseEmojis = on;
    ProcessText();
}

void UILabelEmoji::emojiProvider(Ref<EmojiProvider> provider) {
    if (!hasEmojis()) return;
    mEmojiProvider = provider;
    ProcessText();
}

void UILabelEmoji::ProcessText() {
    paintsSymbols(false);
    symbols(hasEmojis() ? &emojis_ : nullptr);
    renewText();
    const Ref<UITexture> texture = hasEmojis() ? Ref<UITexture>(makeEmojiTexture()) : emojiTexture();
    if (texture) texture->enabled(hasEmojis());
}

void UILabelEmoji::paint(std::vector<WidgetQuads>& out) {
    UILabel::paint(out);
    if (const auto texture = emojiTexture()) texture->markChanged();
}

Ref<UITexture> UILabelEmoji::emojiTexture() const {
    const Object* const child = object().child(kTextureName);
    return child ? child->get<UITexture>() : nullptr;
}

UITexture& UILabelEmoji::makeEmojiTexture() {
    const Ref<UITexture> known = emojiTexture();
    // A child found by its name is used again, so repeated calls add no second one.
    UITexture& texture = known ? *known : Object::make(std::string(kTextureName), object()).add<UITexture>();
    texture.depth(INT_MAX);
    texture.pivot(pivot());
    texture.inset(0);
    texture.mainTexture(mEmojiProvider->mainTexture());
    texture.fillInstead = [label = Ref<UILabelEmoji>(this)](std::vector<WidgetQuads>& quads) {
        std::vector<TextQuads> emojis;
        const int shown = label->shownCharacters();
        // A negative count sets no limit; otherwise pictures appear along with the characters
        // shown so far.
        paintSymbols(label->layout(), shown < 0 ? INT_MAX : shown, label->textOrigin(), emojis);
        for (TextQuads& e : emojis) quads.push_back({e.texture, nullptr, std::move(e.quads)});
    };
    return texture;
}
