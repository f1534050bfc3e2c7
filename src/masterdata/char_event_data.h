#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

enum class CHAR_EVENT_TYPE : int { STORY = 0, BATTLE = 1 };
enum class EVENT_TYPE : int { NORMAL = 0, ADULT = 1 };

// The episodes of a card and what unlocks them.
class CharEventData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;
        FIELD(int, cardID) = 0;
        FIELD(Texts, title);
        FIELD(CHAR_EVENT_TYPE, type) = CHAR_EVENT_TYPE::STORY;
        FIELD(Text, eventName);
        FIELD(Texts, outline);
        FIELD(List<int>, tag);
        FIELD(EVENT_TYPE, isAdult) = EVENT_TYPE::NORMAL;
        FIELD(int, order) = 0;
        FIELD(int, level) = 0;
        FIELD(int, kizuna) = 0;
        FIELD(int, rare) = 0;
        FIELD(int, needItemID) = -1;
        FIELD(int, needItemCount) = -1;
        FIELD(int, refineType_unlock) = 0;
        FIELD(Text, cardAttributeKey);
        FIELD(int, rewardID) = 0;
        FIELD(int, rewardAmount) = 0;
        FIELD(Text, previewBundle);
        FIELD(Text, previewAsset);

        bool MayBeShown() const;  // adult ones only where the player's client may show them
        std::string GetTitle() const;
        std::string GetOutline() const;
    };

    static CharEventData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    // Those that may be shown.
    List<Shared<Information>> GetDataInfos(int cardID) const;
    // The event that is open from the start. Whoever plays it asks first whether it may be shown.
    Shared<Information> GetStartedEvent(int id) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
    RowIndex<Information, &Information::cardID> byCard{rows};
};
