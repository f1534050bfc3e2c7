#pragma once
#include <string>
#include <string_view>

#include "core/texts.h"
#include "engine/base/ref.h"
#include "engine/records/record.h"

class UISprite;
class UITexture;
struct UserInfo;

// The base of all static records whose ids share one id space: an id alone tells what it names.
struct SerialDataInfo {
    enum class Type : int {
        UNKNOWN = -1,
        CARD = 0,
        ITEM = 1,
        EQUIPMENT = 2,
        QUALIFY = 3,
        SKILL = 6,
        BUFF = 8,
        TASK = 100,
        GAACHA = 101,
        SHOP = 102,
    };

    virtual ~SerialDataInfo() = default;

    RECORD(SerialDataInfo)
    FIELD(int, id) = 0;
    FIELD(Texts, name);
    FIELD(Texts, info);
    FIELD(int, order) = -1;  // below 0: left out of lists and ranges
    FIELD(int, rare) = 0;
    PROPERTY(int, rareMax, &Self::rareMax, &Self::setRareMax)
    FIELD(int, limit) = 0;
    FIELD(int, id_extraRequire1) = 0;
    FIELD(int, id_extraRequire2) = 0;
    FIELD(int, id_extraRequire3) = 0;
    FIELD(int, id_extraRequire4) = 0;
    FIELD(int, id_extraRequire5) = 0;
    FIELD(int, id_extraRequire6) = 0;
    FIELD(Text, atlasName);
    FIELD(Text, iconName);
    FIELD(Text, textureBundle);
    FIELD(Text, textureName);
    FIELD(Text, borderAtlas);
    FIELD(Text, borderName);
    FIELD(int, cardType) = 0;

    int rareMax() const { return _rareMax ? _rareMax : rare; }
    void setRareMax(int value) { _rareMax = value; }

    virtual std::string GetName(const Shared<UserInfo>& profile = nullptr) const;
    virtual std::string GetInfo() const;
    // The text by which lists are sorted; abilityValue is what the row shows beside it, -1 for nothing.
    virtual std::string GetSortUID(std::string_view sortType, int index, double& abilityValue) const;

    Type GetDataType() const;
    int GetExtraRequireByCount(int extraItemCount) const;

    bool GetSprite(const Ref<UISprite>& sprite) const { return GetSprite(sprite, atlasName, iconName); }
    bool GetBorder(const Ref<UISprite>& border) const { return GetSprite(border, borderAtlas, borderName); }
    // Its own border, or else that of a rarity.
    void GetBorder(const Ref<UISprite>& border, int rarity) const;
    static void GetRareBorder(const Ref<UISprite>& border, int rarity);
    void GetTexture(const Ref<UITexture>& texture) const { GetTexture(texture, textureBundle, textureName); }
    // Shows the sprite, or hides it when there is no such picture; tells which (serial_pictures.cpp).
    static bool GetSprite(const Ref<UISprite>& sprite, std::string_view atlasN, std::string_view spriteN);
    static void GetTexture(const Ref<UITexture>& texture, std::string_view bundleN, std::string_view textureN);

    struct Range {
        int start = 0, end = 0;  // the end is excluded
        bool holds(int id) const { return start <= id && id < end; }
    };
    // Ranges are fixed at their first use for the life of the process; the configuration must be loaded by then.
    static void InitializeDataRange();
    static Range GetDataTypeRange(Type type);
    static Type GetDataTypeByID(int ID);
    static Shared<SerialDataInfo> GetDataInfoByID(int ID);

private:
    int _rareMax = 0;
    mutable Type _dataType = Type::UNKNOWN;
};
