#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

struct Card;
struct UserInfo;

// Who a character is.
class CharInfoData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;
        FIELD(Text, voice);
        FIELD(Texts, lastName);
        FIELD(Text, birthPlace);
        FIELD(Text, camp);
        FIELD(int, birthMonth) = 0;
        FIELD(int, birthDay) = 0;
        FIELD(Text, favorite);
        FIELD(Text, hate);
        FIELD(Texts, info);
        FIELD(List<int>, favoriteItem);

        std::string GetLastName() const;
        std::string GetInfo() const;
        bool IsFavoriteItem(int itemID) const { return favoriteItem.contains(itemID); }
        // The story, with the parts that the card has not reached yet replaced by hints. avatar: the player, for the
        // player's own character.
        std::string GetStory(const Shared<Card>& card, const Shared<UserInfo>& avatar) const;
    };

    static CharInfoData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    static std::string GetBirth(int type, int month, int day);

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
