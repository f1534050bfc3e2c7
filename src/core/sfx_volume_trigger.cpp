/*
 * Plays a clip unless one of the same name was played within the last CD_TIME_TICKS.
 */
#include "core/sfx_volume_trigger.h"

#include "core/system_sfx.h"
#include "engine/base/reset.h"
#include "engine/frame/stamp.h"

DEFINE_COMPONENT(SFXVolumeTrigger)

Map<Text, int64_t> SFXVolumeTrigger::sfxList;
static const ResetStep reset([] { SFXVolumeTrigger::sfxList.clear(); });

void SFXVolumeTrigger::onEnabled() {
    if (sfx) CheckAndPlaySFX(sfx, newStamp());
}

void SFXVolumeTrigger::CheckAndPlaySFX(const Shared<AudioClip>& sfx, int64_t nowTimeTicks) {
    if (!sfx) return;
    const int64_t* const last = sfxList.find(sfx->name);
    // A clip played at 10,000,000 stays silent up to and including 12,000,000. Suppressed calls do
    // not renew the stamp, so they never lengthen the pause.
    if (last && *last + CD_TIME_TICKS >= nowTimeTicks) return;
    sfxList.set(sfx->name, nowTimeTicks);
    SystemSFX::GetInstance()->Play(sfx);
}
