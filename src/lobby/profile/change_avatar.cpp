/*
 * Lets the player edit name, birthday, gender, hair and face on a working copy, changeInfo, and
 * sends them to the server together. Each change is written to the copy and followed by refresh,
 * which redraws the page and compares the copy with the profile for the save button. The copy
 * lives from the first onEnabled until Close, so methods that use it need an open page.
 * ChangeAvatarOk carries the edits over to a fresh copy of the profile.
 */
#include "lobby/profile/change_avatar.h"

#include "core/caption.h"
#include "core/char_gender_diff.h"
#include "core/co_routine_hub.h"
#include "core/project_config.h"
#include "engine/text/characters.h"
#include "engine/text/text_tools.h"
#include "lobby/profile/choose_date.h"
#include "masterdata/card_information.h"
#include "masterdata/char_info_data.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "startup/avatar_mode.h"
#include "ui/dialogs/ui_pop_up_input.h"

DEFINE_COMPONENT(ChangeAvatar)

static CardData::Row mainCard() { return CardData::GetInstance()->GetDataInfoMain(); }

void ChangeAvatar::onEnabled() {
    // Enabling the page again while it is being edited must not throw the edits away. Close clears
    // the copy, so the next opening starts from the profile.
    if (changeInfo) return;
    if (!mainCard()) return Close();
    changeInfo = New<UserInfo>(ClientData::instance->myProfile);
    if (!birthChoose_panel) birthChoose_panel = ChooseDate::GetUI(birthChoose_transform);
    refresh();
}

void ChangeAvatar::Close() {
    changeInfo = nullptr;
    UIViewFlow::Close();
}

bool ChangeAvatar::isChanged() const {
    // Compares values, so a change that was taken back counts as none. A new editable field has to
    // be added here and in ChangeAvatarOk, or it would not be noticed or not be sent.
    const auto edited = [](const UserInfo& player) {
        return std::tuple(player.name, player.birthMonth, player.birthDay, player.gender, player.hairID, player.faceID);
    };
    return edited(*changeInfo) != edited(*ClientData::instance->myProfile);
}

// --- What it shows

void ChangeAvatar::refresh() {
    const UserInfo& look = *changeInfo;
    const std::string gender = lowerCase(toText(look.gender));
    myName->text(look.name);
    birthday->text(CharInfoData::GetBirth(1, look.birthMonth, look.birthDay));
    faceHint->text(Caption::Get(format("1_avatar_face_{0}_{1}", gender, look.faceID)));
    hairHint->text(Caption::Get(format("1_avatar_hair_{0}_{1}", gender, look.hairID)));
    female->value(look.gender == Gender::FEMALE, false);
    male->value(look.gender == Gender::MALE, false);
    saveBtn->SetStateCustom(isChanged());

    // The figure on show is refreshed where it can take this gender and both ids. If either call
    // refuses, it is set up anew from the main card and the working copy.
    if (!skeleton->CanRefreshSkeleton(look.gender) || !skeleton->RefreshSkeleton(look.hairID, look.faceID))
        CoRoutineHub::GetInstance()->startTask(skeleton->Setup_big(mainCard(), changeInfo));
    // Run at each refresh because the story is made with the edited profile, not the saved one.
    startTask(showStory());
}

Routine ChangeAvatar::showStory() {
    const int id = mainCard()->id;
    const auto story = CharInfoData::GetInstance()->GetDataInfo(id);
    const auto card = ClientData::instance->myCards.find([id](const auto& owned) { return owned->id == id; });
    // The working copy is read before the wait; afterwards just the scroll view is touched.
    info->text(story ? story->GetStory(card, changeInfo) : "");
    co_await Wait::frame();  // until it has its height
    info_view->resetPosition();
}

// --- What the player changes

void ChangeAvatar::ChangeName() {
    const auto data = New<UIPopUpInputData>("", changeInfo->name, AvatarMode::nameSize(), UIInput::Validation::None);
    UIPopUpInput::Open(Caption::Get("2_profile_personal_changeName"), Caption::Get("1_avatar_ui_changeNameHint"),
                       On(this,
                          [this](const Text& name) {
                              // A blank name is refused before it reaches the working copy, so the
                              // former one stays.
                              if (isBlank(name))
                                  return UIPopUp_::Open(Caption::Get("uipop_system"),
                                                        Caption::Get("1_avatar_createAvatar_nameEmpty"), nullptr);
                              changeInfo->name = name;
                              refresh();
                          }),
                       nullptr, data, Caption::Get("ui_confirm"), Caption::Get("ui_cancel"));
}

void ChangeAvatar::ChangeBirth() {
    // The panel may be missing, since onEnabled takes whatever GetUI returned.
    if (!birthChoose_panel) return;
    birthChoose_panel->Setup(On(this,
                                [this](int month, int day) {
                                    changeInfo->birthMonth = month, changeInfo->birthDay = day;
                                    refresh();
                                }),
                             changeInfo->birthMonth, changeInfo->birthDay);
}

void ChangeAvatar::ChangeGender() {
    // Hair and face ids are kept, though each gender has its own list of them in step.
    changeInfo->gender = changeInfo->gender == Gender::FEMALE ? Gender::MALE : Gender::FEMALE;
    refresh();
}

void ChangeAvatar::step(int UserInfo::* look, int by) {
    // The member pointer selects the table as well as the field to change: faceID means faces, any
    // other member hair.
    const CharGenderDiff& looks = look == &UserInfo::faceID ? ProjectConfig::CHAR_FACE : ProjectConfig::CHAR_HAIR;
    const List<int>& ids = changeInfo->gender == Gender::FEMALE ? looks.FEMALE : looks.MALE;
    // Wraps around at both ends. With four ids, index 3 and a step of 1 give 4 % 4 = 0, the first;
    // index 0 and a step of -1 give -1, which selects the last. The list must hold at least one
    // id.
    const int count = ids.count(), next = ids.indexOf((*changeInfo).*look) + by;
    (*changeInfo).*look = ids[size_t(next < 0 ? count - 1 : next % count)];
    refresh();
}

void ChangeAvatar::ChangeAvatarOk() {
    const auto saved = [] {
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_profile_personal_changeProfileSuccess"), nullptr);
    };
    // Without a change the player gets the same message, but no request is sent.
    if (!isChanged()) return saved();
    // Whatever else the profile holds may have changed since the page was opened.
    const auto profile = New<UserInfo>(ClientData::instance->myProfile);
    // Copies the same six fields that isChanged compares.
    profile->name = changeInfo->name, profile->gender = changeInfo->gender;
    profile->birthMonth = changeInfo->birthMonth, profile->birthDay = changeInfo->birthDay;
    profile->hairID = changeInfo->hairID, profile->faceID = changeInfo->faceID;
    // The request holds its own profile object, so edits made while it is under way do not alter
    // what is sent.
    ServerRequest::run(
        this,
        {.failedCaption = "2_profile_personal_changeProfileFailed",
         .action = "2_profile_personal_changeProfile",
         .close = On(this, [this] { Close(); }),
         .isForm = true},
        [profile](auto reply) { ServerAPI::ChangeProfile(profile, reply); },
        [this, saved](const ServerReply&) {
            // Compares with the profile again, which sets the save button anew.
            refresh();
            saved();
        });
}
