/*
 * Turns a character's record into readable text: name, birthday and a story fitted to the reader.
 * GetStory takes the text in the current language and hands it to Story, which rewrites it step by
 * step. First the passages for the player's birthday and looks are chosen, then those for the
 * card's progress are opened or replaced by a hint. The tags that mark such passages are built
 * from configured patterns.
 */
#include "masterdata/char_info_data.h"

#include "core/caption.h"
#include "core/html_like_parser.h"
#include "core/language_loader.h"
#include "core/misc_utilities.h"
#include "core/project_config.h"
#include "core/typed_text.h"
#include "engine/text/text_tools.h"
#include "masterdata/config_data.h"
#include "masterdata/lang_maintain_data.h"
#include "net/card.h"
#include "net/user_info.h"

DEFINE_RECORD(CharInfoData::Information)

CharInfoData* CharInfoData::GetInstance() { return instanceOf<CharInfoData>(); }
void CharInfoData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<CharInfoData::Information> CharInfoData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing CharInfoData Information: ", id);
}

// A month or day of 0 is unknown. With both at 0, type 1 says that there is no date, while other
// types show the unknown sign twice. Otherwise only type 1 uses month names; the rest show the
// plain numbers.
std::string CharInfoData::GetBirth(int type, int month, int day) {
    const std::string key = "x_calendar_format_";
    if (month == 0 && day == 0 && type == 1) return Caption::Get(key + "none");
    const std::string unknown = Caption::Get(key + "none2");
    if (month == 0 && day == 0) return Caption::Get(key + "rco_0", unknown, unknown);
    if (type != 1) return Caption::Get(key + "rco_0", month, day);
    const Text language = LangMaintainData::GetLangTag();
    const bool isChinese = language == "tc" || language == "sc";
    // Each half is checked by itself, so month 3 with day 0 gives the name of the month and the
    // unknown sign. Chinese writes the day in its own numerals.
    return Caption::Get(key + "rco_1", month ? Caption::Get("x_calendar_month_" + toText(month)) : unknown,
                        !day        ? unknown
                        : isChinese ? MiscUtilities::GetCountRefundInfoInChinese(day)
                                    : toText(day));
}

std::string CharInfoData::Information::GetLastName() const {
    return LanguageLoader::GetInstance()->GetCaption(lastName);
}
std::string CharInfoData::Information::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }

namespace {
// Shows or hides the parts of a story that are written for some players or for some progress only.
struct Story {
    std::string text;

    static std::string tag(const char* kind, int value, int second = 0) {
        return format(ConfigStringData::GetInstance()->GetConfig(std::string("x_HTMLlike_story_") + kind), value,
                      second);
    }
    // Either way the text is replaced by the result, so each choice works on what the earlier ones
    // left.
    void choose(const std::string& tag, bool keep) {
        text = keep ? HTMLlikeParser::KeepContent(text, tag) : HTMLlikeParser::RemoveContent(text, tag);
    }
    // The number is a position in the list of the player's gender, while the tag carries the id
    // found there. With ids 11, 12 and 13, number 1 keeps the passage for 12. Both genders are
    // gone through so that the passages of the other one are removed.
    void chooseLook(const char* kind, const CharGenderDiff& looks, const UserInfo& player, int number) {
        for (const Gender gender : {Gender::FEMALE, Gender::MALE}) {
            const List<int>& ids = gender == Gender::FEMALE ? looks.FEMALE : looks.MALE;
            for (int i = 0; i < ids.count(); i++)
                choose(tag(kind, int(gender), ids[size_t(i)]), gender == player.gender && i == number);
        }
    }
    void choosePlayer(const UserInfo& player) {
        // All twelve months are tried, not just the player's, because the passages for the others
        // have to go. The days work the same way.
        for (int m = 1; m <= 12; m++) choose(tag("month", m), m == player.birthMonth);
        for (int d = 1; d <= 31; d++) choose(tag("day", d), d == player.birthDay);
        chooseLook("genderFace", ProjectConfig::CHAR_FACE, player, player.faceID);
        chooseLook("genderHair", ProjectConfig::CHAR_HAIR, player, player.hairID);
        text = replaceAll(text, "<name>", typedText(player.name));
    }
    // Both ends count. From 0 to 6 with 2 reached, passages 0, 1 and 2 stay, and 3 to 6 each give
    // way to a caption naming the step still needed.
    void reveal(const char* kind, int from, int to, int reached) {
        for (int i = from; i <= to; i++)
            text = i <= reached
                       ? HTMLlikeParser::KeepContent(text, tag(kind, i))
                       : HTMLlikeParser::RemoveContent(
                             text, tag(kind, i), Caption::Get(std::string("x_HTMLlike_story_notReach_") + kind, i));
    }
};
}  // namespace

// Without a card the text comes back as written, tags included, even when it is empty. Without an
// avatar only the steps for the card's progress are taken, and the passages about the player are
// left as they are.
std::string CharInfoData::Information::GetStory(const Shared<Card>& card, const Shared<UserInfo>& avatar) const {
    Story story{GetInfo()};
    if (!card) return story.text;
    if (story.text.empty()) return Caption::Get("x_HTMLlike_empty");
    if (avatar) story.choosePlayer(*avatar);
    story.reveal("limit", 0, 6, card->limit);
    story.reveal("rare", 1, 5, card->rare);
    return story.text;
}
