/*
 * Chooses what a character says, plays the voice and returns the words and the face for the caller
 * to show. PlayCV gathers the lines of the wanted kind, widens the choice for the home kind by
 * server time, picks one and sends its clip to the AudioSource on the manager's own object. That
 * source is added when first asked for, and its volume is read from the settings when the
 * component is enabled.
 */
#include "core/cv_manager.h"

#include <algorithm>

#include "core/client_config.h"
#include "core/file_manager.h"
#include "core/time_period.h"
#include "engine/base/log.h"
#include "engine/random/random.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "masterdata/card_information.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/config_data.h"
#include "net/server_clock.h"

DEFINE_COMPONENT(CVManager)

using Lines = List<Shared<CharLinesData::Information>>;

Ref<CVManager> CVManager::ins;

Ref<CVManager> CVManager::GetManager() {
    if (!ins) ins = &Object::make("CV Manager").add<CVManager>();
    return ins;
}

void CVManager::onEnabled() {
    GetAudioSource()->ignoresMasterVolume = true;
    RefreshVolume();
}

void CVManager::SetVolume(float volume) { GetAudioSource()->volume = std::clamp(volume, 0.f, 1.f); }
void CVManager::RefreshVolume() { SetVolume(ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_cv)); }

void CVManager::PlayVoice_canbeCovered(const Shared<AudioClip>& clip) {
    const auto source = GetAudioSource();
    source->stop();
    source->clip = clip;
    source->play();
}

// --- Lines

// Each counts from its hour to that of the next line, the last one to midnight.
static Lines linesOfHour(const Lines& lines, int hour) {
    // Maps the hour of a line to the hour at which it ends. Lines at 6, 12 and 18 get the ends 12,
    // 18 and 24, so hour 13 finds the line of 12 and hour 5 finds none. This relies on the lines
    // coming in ascending order of param1.
    Map<int, int> endHours;
    for (size_t i = 0; i < lines.size(); i++) {
        const int begin = lines[i]->param1;
        if (!endHours.contains(begin)) endHours.set(begin, 24);
        if (i > 0) endHours.set(lines[i - 1]->param1, begin);
    }
    Lines now;
    for (const auto& line : lines)
        if (line->param1 <= hour && hour < endHours.get(line->param1)) now.add(line);
    return now;
}

bool CVManager::isSpecialTime() {
    // The text of the setting is kept once it is found; while it is empty, each call asks for it
    // again.
    if (spTime_string.empty()) spTime_string = ConfigStringData::GetInstance()->GetConfig("2_lobby_cv_home_sp_time");
    if (spTime_string.empty()) return false;
    try {
        const auto period = json::read<Shared<TimePeriod>>(spTime_string);
        // A period without both of its dates counts as not special, just as one that cannot be
        // parsed.
        return period && !period->dateBegin.empty() && !period->dateEnd.empty() &&
               period->IsInTime(ServerClock::serverTime());
    } catch (const FormatError& e) {
        logWarning(std::string("home sp time parse error: ") + e.what());
        return false;
    }
}

CVManager::Line CVManager::PlayCV(int id, Type type, int specifyIdx, CardData::Row card) {
    if (!card) card = CardData::GetInstance()->GetDataInfo(id);
    if (!card || card->isMain) return {};
    const auto linesOf = [&](Type kind) { return CharLinesData::GetInstance()->GetDataInfo(card->dialog, kind); };

    Lines candidates = linesOf(type);
    // The type changes along with the lines, so a character without home lines gets no lines by
    // hour or special time below.
    if (type == Type::home && candidates.empty()) candidates = linesOf(type = Type::attack);
    if (candidates.empty()) {
        logWarning(format("Didn't match any type at {0}.", toText(type)));
        return {};
    }
    if (type == Type::home) {
        candidates.addRange(linesOfHour(linesOf(Type::home_time), ServerClock::serverTime().hour()));
        if (isSpecialTime()) candidates.addRange(linesOf(Type::home_sp));
    }

    // The index counts through the joined list: the plain home lines first, then those of the
    // hour, then the special ones. An index outside it gives a random line instead of an error.
    if (specifyIdx < 0 || specifyIdx >= candidates.count()) specifyIdx = Random::range(0, candidates.count());
    const auto line = candidates[size_t(specifyIdx)];
    const auto clip = FileManager::LoadCV(card->cv, line->GetVoiceAssetName(0));
    if (clip) PlayVoice_canbeCovered(clip);
    // A missing voice does not silence the words: the text and face are still returned, with a
    // length of 0.
    return {line->GetLines(), clip ? float(clip->length) : 0, line->face, line->faceanimate};
}
