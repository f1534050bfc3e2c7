/*
 * Loads the episodes of cards from JSON and finds them by their own id or by card. Lists for a
 * card leave out what the player's client may not show, whereas single lookups do not check this.
 * Titles and outlines are turned into the current language on each call.
 */
#include "masterdata/char_event_data.h"

#include "core/language_loader.h"
#include "net/account_replies.h"
#include "net/client_data.h"

DEFINE_RECORD(CharEventData::Information)

CharEventData* CharEventData::GetInstance() { return instanceOf<CharEventData>(); }
void CharEventData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<CharEventData::Information> CharEventData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing CharEventData Information: ", id);
}

List<Shared<CharEventData::Information>> CharEventData::GetDataInfos(int cardID) const {
    auto found = byCard.all(cardID);
    found.removeIf([](const auto& event) { return !event->MayBeShown(); });
    return found;
}

// The id is that of the card, not of the event. Open from the start means that neither level nor
// kizuna is asked for.
Shared<CharEventData::Information> CharEventData::GetStartedEvent(int id) const {
    return byCard.all(id).find([](const auto& event) { return event->level == 0 && event->kizuna == 0; });
}

// Without client information an adult event stays hidden; normal ones do not depend on the client.
bool CharEventData::Information::MayBeShown() const {
    const auto& client = ClientData::instance->clientInfo;
    return isAdult != EVENT_TYPE::ADULT || (client && client->isAdult == EVENT_TYPE::ADULT);
}

std::string CharEventData::Information::GetTitle() const { return LanguageLoader::GetInstance()->GetCaption(title); }
std::string CharEventData::Information::GetOutline() const {
    return LanguageLoader::GetInstance()->GetCaption(outline);
}
