/*
 * Answers which positions in a knight order may do which job, from rows loaded by SetDataInfo.
 * GetDataInfo warns when a job has no row, whereas CheckPermission asks the index itself and just
 * refuses. The short form of CheckPermission takes the position from the player's profile.
 */
#include "masterdata/knight_job_data.h"

#include "net/client_data.h"
#include "net/user_info.h"

DEFINE_RECORD(KnightJobData::Information)

KnightJobData* KnightJobData::GetInstance() { return instanceOf<KnightJobData>(); }
void KnightJobData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<KnightJobData::Information> KnightJobData::GetDataInfo(int job) const {
    auto found = byJob.find(KnightJob(job));
    if (!found) logWarning(format("Missing KnightJobData Information, job({0})", job));
    return found;
}

Shared<KnightJobData::Information> KnightJobData::GetDataInfo(KnightJob job) const {
    auto found = byJob.find(job);
    if (!found) logWarning(format("Missing KnightJobData Information, job({0})", job));
    return found;
}

bool KnightJobData::CheckPermission(KnightPosition permission, KnightJob job) const {
    const auto found = byJob.find(job);
    return found && found->position.contains(permission);
}

bool KnightJobData::CheckPermission(KnightJob job) const {
    const auto& player = ClientData::instance->myProfile;
    // Without a profile the position is Undefined, which passes only if the job's row lists it.
    return CheckPermission(player ? player->knightPosition : KnightPosition::Undefined, job);
}
