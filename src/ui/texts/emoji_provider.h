#pragma once
#include "engine/base/empty.h"
#include "engine/draw/atlas.h"
#include "engine/scene/slot.h"
#include "engine/text_print/text_symbol.h"

// One picture that texts may hold.
struct EmojiVO {
    TextSymbol symbol;
};

// Finds the pictures that a text names as "[#name]". Offsets count characters.
class EmojiProvider : public Component, public SymbolSource {
    COMPONENT(EmojiProvider, Component)
public:
    virtual void Setup() {}
    virtual bool IsInit() const { return isInit; }
    virtual Shared<Texture> mainTexture() const { throw GameError("an emoji source without pictures"); }
    virtual bool HasEmojis(std::string_view text) const { return false; }
    virtual Shared<EmojiVO> MatchEmoji(std::string_view text, int offset, int length) const { return nullptr; }
    virtual List<Shared<EmojiVO>> GetAllEmojis() const { return nullptr; }

    Shared<EmojiVO> MatchEmoji(std::string_view text, int offset) const;
    const TextSymbol* match(std::string_view text, int character) const override;

    // Whether to keep a match.
    using EmojiFilter = std::function<bool(std::string_view text, const TextSymbol& symbol)>;

protected:
    bool isInit = false;
};

// Takes them from an atlas, one for each of its sprites.
class DefaultEmojiProvider : public EmojiProvider {
    COMPONENT(DefaultEmojiProvider, EmojiProvider)
public:
    FIELD(Text, atlasBundleName);
    FIELD(Text, atlasAssetName);
    FIELD(Shared<Atlas>, forceAtlas);  // instead of the two above

    using EmojiProvider::MatchEmoji;
    void Setup() override;
    void ChangeAtlas(Shared<Atlas> atlas);
    Shared<Texture> mainTexture() const override { return mAtlas ? mAtlas->texture() : nullptr; }
    bool HasEmojis(std::string_view) const override { return !mEmojis.empty(); }
    Shared<EmojiVO> MatchEmoji(std::string_view text, int offset, int length) const override;
    List<Shared<EmojiVO>> GetAllEmojis() const override { return mEmojis; }

protected:
    virtual void CheckEmojiMatches(std::string_view text) const;

private:
    void LoadEmojis();

    Shared<Atlas> mAtlas;
    List<Shared<EmojiVO>> mEmojis = kEmpty;
    // What the last text holds: it is asked about once for each of its characters.
    mutable Map<int, Shared<EmojiVO>> mEmojiMatchCache;
    mutable Text mLastMatchText;
};

// Leaves out some of another source's matches.
class FilterEmojiProvider : public EmojiProvider {
    COMPONENT(FilterEmojiProvider, EmojiProvider)
public:
    explicit FilterEmojiProvider(Ref<EmojiProvider> provider = nullptr, EmojiFilter filter = nullptr)
        : mEmojiProvider(provider), mEmojiFilter(std::move(filter)) {}

    using EmojiProvider::MatchEmoji;
    Shared<Texture> mainTexture() const override { return mEmojiProvider ? mEmojiProvider->mainTexture() : nullptr; }
    bool HasEmojis(std::string_view text) const override { return mEmojiProvider && mEmojiProvider->HasEmojis(text); }
    Shared<EmojiVO> MatchEmoji(std::string_view text, int offset, int length) const override;
    List<Shared<EmojiVO>> GetAllEmojis() const override;

private:
    Ref<EmojiProvider> mEmojiProvider;
    EmojiFilter mEmojiFilter;
};
