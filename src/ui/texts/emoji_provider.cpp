/*
 * Finds the pictures named in a text and answers by character position. The shorter calls end in
 * the MatchEmoji with a length, which the two subclasses override. DefaultEmojiProvider builds its
 * emojis from an atlas and searches a text once, keeping the matches for the questions that
 * follow. FilterEmojiProvider asks another provider and may drop its answer.
 */
#include "ui/texts/emoji_provider.h"

#include "core/file_manager.h"
#include "engine/text/characters.h"
#include "engine/text/text_tools.h"

DEFINE_COMPONENT(EmojiProvider)
DEFINE_COMPONENT(DefaultEmojiProvider)
DEFINE_COMPONENT(FilterEmojiProvider)

Shared<EmojiVO> EmojiProvider::MatchEmoji(std::string_view text, int offset) const {
    // Allows the match all that is left of the text: 10 characters from offset 4 leave 6.
    return text.empty() ? nullptr : MatchEmoji(text, offset, characterCount(text) - offset);
}

const TextSymbol* EmojiProvider::match(std::string_view text, int character) const {
    const Shared<EmojiVO> emoji = MatchEmoji(text, character);
    return emoji ? &emoji->symbol : nullptr;
}

// --- From an atlas

void DefaultEmojiProvider::Setup() {
    ChangeAtlas(forceAtlas ? forceAtlas : FileManager::LoadIcon(lowerCase(atlasBundleName), atlasAssetName));
}

void DefaultEmojiProvider::ChangeAtlas(Shared<Atlas> atlas) {
    if (!atlas || atlas == mAtlas) return;
    mAtlas = std::move(atlas);
    LoadEmojis();
}

void DefaultEmojiProvider::LoadEmojis() {
    if (mAtlas->sprites().empty()) return;
    mEmojis.clear();
    // Forgets the last text, so that even the same one is searched again; otherwise the cache
    // would go on giving emojis of the old atlas.
    mLastMatchText = nullptr;
    const Vec2 size = mAtlas->texture()->size();
    for (const Sprite& sprite : mAtlas->sprites()) {
        const Rect& r = sprite.rect;
        // The part is a fraction of the texture: x 64 in a width of 256 becomes 0.25. The closing
        // bracket belongs to the sequence, so "[#a]" doesn't match the start of "[#ab]".
        mEmojis.add(New<EmojiVO>(EmojiVO{{.sequence = "[#" + sprite.name + "]",
                                          .texture = mAtlas->texture(),
                                          .part = {r.x / size.x, r.y / size.y, r.width / size.x, r.height / size.y},
                                          .width = r.width,
                                          .height = r.height,
                                          .advance = r.width}}));
    }
}

void DefaultEmojiProvider::CheckEmojiMatches(std::string_view text) const {
    mEmojiMatchCache.clear();
    for (size_t at = text.find("[#"); at != text.npos; at = text.find("[#", at)) {
        const std::string_view rest = text.substr(at);
        const auto emoji = mEmojis.find([&](const auto& e) { return rest.starts_with(e->symbol.sequence); });
        // The search counts bytes but callers ask by characters, so the position is converted for
        // the key.
        if (emoji) mEmojiMatchCache.set(characterCount(text.substr(0, at)), emoji);
        // Goes on behind a match, or one byte further without one. In "Hi [#joy]!" the match is
        // kept under 3 and the search resumes at 9.
        at += emoji ? emoji->symbol.sequence.size() : 1;
    }
}

Shared<EmojiVO> DefaultEmojiProvider::MatchEmoji(std::string_view text, int offset, int length) const {
    if (length < 1 || text.empty()) return nullptr;
    if (mLastMatchText != text) {
        mLastMatchText = text;
        CheckEmojiMatches(text);
    }
    const Shared<EmojiVO> emoji = mEmojiMatchCache.get(offset);
    // The whole sequence must fit into the length: "[#joy]" needs 6 characters, so a length of 5
    // finds nothing.
    return emoji && characterCount(emoji->symbol.sequence) <= length ? emoji : nullptr;
}

// --- Filtered

Shared<EmojiVO> FilterEmojiProvider::MatchEmoji(std::string_view text, int offset, int length) const {
    const Shared<EmojiVO> emoji = mEmojiProvider ? mEmojiProvider->MatchEmoji(text, offset, length) : nullptr;
    // Without a filter every match passes; with one, a match stays only if the filter returns
    // true.
    return emoji && mEmojiFilter && !mEmojiFilter(text, emoji->symbol) ? nullptr : emoji;
}

List<Shared<EmojiVO>> FilterEmojiProvider::GetAllEmojis() const {
    return mEmojiProvider ? mEmojiProvider->GetAllEmojis() : nullptr;
}
