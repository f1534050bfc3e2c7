/*
 * Edits the guild's recruitment, board and flag, and saves them together. Info_Editing() puts a
 * copy into editKnightInfoCache, the Change and Set methods alter that copy and redraw it with
 * showEdited(), and cancelling or a successful save ends in Info_SwitchEditMode(false), which
 * drops it. Those methods dereference the copy, so they may run only while editing.
 */
#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "social/guild/ui_knight_info.h"
#include "ui/dialogs/ui_pop_up_input.h"

using Recruit = KnightInfo::Recruit;

void UIKnightInfo::Info_UpdateEditerInfo() {
    const auto& knight = ClientData::instance->myKnightInfo;
    uii_InfoCard->Setup(knight);
    uii_BulletinBoard->text(knight->bulletinBoard);
    uii_Opening->value(knight->recruitment && knight->recruitment->isOpening);
}

void UIKnightInfo::Info_SwitchEditMode(bool isEditing) {
    if (!isEditing) {
        // Dropping the copy first tells an input dialog that is still open that its text has no
        // place to go. The redraw is needed because showEdited() writes into the same card and
        // board that are shown while reading.
        editKnightInfoCache = nullptr;
        EditFlag(false);
        Info_UpdateEditerInfo();
    }
    uii_EditBtn->object().active(!isEditing && may(KnightJob::ChangeRecruitment));
    for (const auto& part : uii_Editing) part->active(isEditing);
    for (const auto& part : uii_Reading) part->active(!isEditing);
}

void UIKnightInfo::Info_Editing() {
    const KnightInfo& knight = *ClientData::instance->myKnightInfo;
    editKnightInfoCache = New<KnightInfo>();
    editKnightInfoCache->bulletinBoard = knight.bulletinBoard;
    // The offer is copied as an object of its own, so changes do not reach ClientData before they
    // are saved. A guild without one gets a fresh Recruit, since showEdited() dereferences it.
    // Other fields of the guild are not copied.
    editKnightInfoCache->recruitment = knight.recruitment ? New<Recruit>(*knight.recruitment) : New<Recruit>();
    Info_SwitchEditMode(true);
    showEdited();
}

void UIKnightInfo::Info_EditCancel() { Info_SwitchEditMode(false); }

void UIKnightInfo::showEdited() {
    // The toggle for opening and the flag are not drawn here: their controls hold the edited
    // values until Info_EditSave() reads them.
    const Recruit& offer = *editKnightInfoCache->recruitment;
    uii_InfoCard->showPolicy(offer.policy);
    uii_InfoCard->showJoinWay(offer.mode);
    editedPolicy->text(Caption::GetKnight_RecruitmentPolicy(int(offer.policy)));
    editedJoinWay->text(Caption::GetKnight_RecruitmentMode(int(offer.mode)));
    uii_InfoCard->hireBoard->text(offer.message);
    uii_BulletinBoard->text(editKnightInfoCache->bulletinBoard);
}

void UIKnightInfo::Info_ChangeJoinWay() {
    editKnightInfoCache->recruitment->changeMode();
    showEdited();
}

void UIKnightInfo::Info_ChangePolicy(int step) {
    editKnightInfoCache->recruitment->changePolicy(step);
    showEdited();
}

static UIPopUpInput::Data inputOf(const Text& text, const char* sizeKey) {
    return New<UIPopUpInputData>("", text, ConfigIntData::GetInstance()->GetConfig(sizeKey), UIInput::Validation::None);
}

void UIKnightInfo::Info_SetRecruitmentMsg() {
    const auto take = [this](const Text& text) {
        // The dialog can be answered after editing has ended, and then the text is dropped.
        if (!editKnightInfoCache) return;
        editKnightInfoCache->recruitment->message = text;
        showEdited();
    };
    UIPopUpInput::Open(Caption::Get("2_lobby_knight_createCondition_recuitTitle"),
                       Caption::Get("2_lobby_knight_createCondition_recuitMsg"), On(this, take), nullptr,
                       inputOf(editKnightInfoCache->recruitment->message, "2_lobby_knight_hireBoardSize"),
                       Caption::Get("ui_confirm"), Caption::Get("ui_notNow"));
}

void UIKnightInfo::Info_SetBulletinBoard() {
    const Text& board = editKnightInfoCache->bulletinBoard;
    const auto take = [this](const Text& text) {
        if (!editKnightInfoCache) return;
        editKnightInfoCache->bulletinBoard = text;
        showEdited();
    };
    const auto dialog = UIPopUpInput::InitUIPopUp(LobbyMode::instance->UIInputRoot, "prefab", "UIPopUpInputLines");
    if (!dialog) return;
    // An empty board starts the input with a caption instead of nothing.
    dialog->Msg(Caption::Get("2_lobby_knight_bulletinBoardMsg_title"),
                Caption::Get("2_lobby_knight_bulletinBoardMsg_msg"), On(this, take), nullptr,
                inputOf(board.empty() ? Text(Caption::Get("editKnightInfoCache.bulletinBoard")) : board,
                        "2_lobby_knight_bulletinBoardSize"),
                Caption::Get("ui_confirm"), Caption::Get("ui_notNow"));
}

void UIKnightInfo::Info_EditSave() {
    const auto flag = uii_InfoCard->flagIcon->GetFlag();
    // This second owner keeps the copy alive for the request after Info_SwitchEditMode() has
    // cleared the member.
    const Shared<KnightInfo> edited = editKnightInfoCache;
    edited->recruitment->isOpening = uii_Opening->value();
    // An unchanged flag is sent as null. The check in wasDone therefore compares with `flag`,
    // which holds the chosen one in either case.
    edited->flag = flag->IsSame(ClientData::instance->myKnightInfo->flag) ? nullptr : flag;
    const auto goOn = On(this, [this] { Info_SwitchEditMode(false); });
    auto saving = manner("2_lobby_knight_ChangeRecruitmentOfKnight");
    saving.isForm = true;
    // Tells from the guild in ClientData whether the edit is already in effect. Board, offer and
    // flag must match; if one differs it returns false and the edit stays open.
    saving.wasDone = [=] {
        const auto& now = ClientData::instance->myKnightInfo;
        if (!now || now->bulletinBoard != edited->bulletinBoard || !edited->recruitment->Equals(now->recruitment) ||
            !flag->IsSame(now->flag))
            return false;
        goOn();
        return true;
    };
    // Unlike change(), this passes no callback for a refusal that would open the tab again, which
    // would discard what the player typed.
    ServerRequest::run(
        this, saving,
        [=](const auto& reply) {
            ServerAPI::ChangeRecruitmentOfKnight(edited->recruitment, edited->flag, edited->bulletinBoard, reply);
        },
        [=, this](const ServerReply&) {
            if (!leaveAsStranger()) goOn();
        });
}
