/*
 * Keeps the lines of cards as rows loaded from JSON, with an index by id and type over them. A
 * lookup returns a list, since several rows may share both, and the caller picks one of them.
 */
#pragma once
#include "core/cv_type.h"
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// What a card says aloud.
class CharLinesData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;  // the card's `dialog`
        FIELD(CVType, type) = CVType {};
        FIELD(int, param1) = 0;
        FIELD(Texts, lines);
        FIELD(Text, face);
        FIELD(List<Text>, faceanimate);
        FIELD(Text, voice);

        std::string GetLines() const;
        std::string GetVoiceAssetName(int index) const;
    };

    static CharLinesData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfo(int id, CVType type) const;

private:
    MasterTable<Information> rows;
    // Built on rows, so it must be declared after it: members are initialised in the order of
    // their declaration.
    RowIndex<Information, &Information::id, &Information::type> byKind{rows};
};
