/*
 * Holds a table that maps a job to the positions allowed to do it, with an index by job for the
 * permission checks.
 */
#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"
#include "net/knight_position.h"

// These numbers are the keys of the table: GetDataInfo(int) casts straight to them, so renumbering
// a job here would detach it from its row.
enum class KnightJob : int {
    Undefined = 0,
    ChangeKnightPresident = 1,
    ChangeKnightVicePresident = 2,
    KickOutFromKnight = 3,
    UpdateKnightApply = 4,
    SendKnightInvitation = 5,
    ChangeRecruitment = 6,
    ChangeBulletinBoard = 7,
    ChangeKnightMember1 = 20,
    ChangeKnightMember2 = 21,
    ChangeKnightMember3 = 22,
};

// Who may do what in a knight order.
class KnightJobData {
public:
    struct Information {
        RECORD(Information)
        FIELD(KnightJob, job) = KnightJob::Undefined;
        // An empty list refuses the job to everybody.
        FIELD(List<KnightPosition>, position);
    };

    static KnightJobData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int job) const;
    Shared<Information> GetDataInfo(KnightJob job) const;
    bool CheckPermission(KnightPosition permission, KnightJob job) const;
    // For the player's own position.
    bool CheckPermission(KnightJob job) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::job> byJob{rows};
};
