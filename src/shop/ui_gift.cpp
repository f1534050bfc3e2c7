/*
 * Fills a row of the gift box and a row of the log of received gifts. The log row first runs the
 * gift setup without a click callback, then changes what differs: the message goes on one line,
 * the time of receipt is shown and the row gets another UID.
 */
#include "shop/ui_gift.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "net/gift.h"
#include "net/stuff.h"

DEFINE_COMPONENT(UIGift)
DEFINE_COMPONENT(UIGiftLog)

// The server writes line breaks as a backslash and an n.
static Text broken(const Text& text) { return replaceAll(text, "\\n", "\n"); }

void UIGift::Setup(int row, const Shared<Gift>& gift, ClickCB click) {
    gift_uuid = gift->uuid;
    fromLabel->text(broken(gift->from));
    messageLabel->text(broken(gift->message));
    endTimeHint->active(!gift->endTime.empty());
    TimePeriod::RestTimeType type;
    endTimeLabel->text(gift->endTime.empty() ? Text("") : Text(gift->time()->GetTC_RestTime(type)));
    // With 23 hours left, about 0.96 days, the label turns red; with 25 it does not. Without an
    // end time the text is empty, so the colour does not show.
    const bool isUrgent = TimeSpan::ofTicks(gift->time()->GetRestTime()).totalDays() < 1;
    endTimeLabel->color(isUrgent ? Color::bytes(179, 63, 63) : Color::bytes(125, 113, 151));
    Setup(row, New<Stuff>(gift->id, gift->amount, gift->rare, gift->limit, gift->buildID, gift->buildID_suffix),
          std::move(click), "");
    SetupUID(format("{0}_{1:000}", gift->ticks, row));
}

void UIGiftLog::Setup(int row, const Shared<GiftReceived>& entry) {
    Setup(row, Shared<Gift>(entry), nullptr);
    // The gift setup has already turned the server's marks into real line breaks, so those are
    // taken out here.
    messageLabel->text(replaceAll(messageLabel->text(), "\n", ""));
    const DateTime time = entry->GetReceivedTime();
    timeLabel->text(Caption::Get("2_lobby_gift_receiveTime", time));
    SetupUID(format("{0:0000000000}_{1:000}", time.ticks(), row));
}
