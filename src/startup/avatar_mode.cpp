/*
 * Leads a new player from the prologue to an accepted name. Show fills in a default avatar and
 * starts play, which runs the story and then waits. A typed name goes through InputYes and SetName
 * to the server, whose answer comes back in CreateAvatarCB. The two flags join these halves: the
 * callbacks set them and play waits for them, while goOn lets a story that is still open continue.
 */
#include "startup/avatar_mode.h"

#include "core/caption.h"
#include "core/file_manager.h"
#include "core/language_loader.h"
#include "core/my_scene_manager.h"
#include "core/project_config.h"
#include "engine/text/characters.h"
#include "masterdata/config_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "net/user_info.h"
#include "startup/download_mode.h"
#include "story/event_mode.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_input.h"

DEFINE_COMPONENT(AvatarMode)

Ref<AvatarMode> AvatarMode::instance;

void AvatarMode::onCreated() {
    if (!instance) instance = this;
}

void AvatarMode::Show() {
    // Cleared before play starts, as its last wait would end at once on values left by an earlier
    // run.
    isDone = isCreateAvatarSuccess = false;
    const DateTime today = ServerClock::serverTime();
    // Defaults, so that CreateAvatar has a value for each field it sends even if the prologue
    // tells nothing. The birthday is the server's current day.
    avatar = New<UserInfo>("", today.month(), today.day(), Gender::FEMALE,
                           ProjectConfig::CHAR_HAIR.GetValue(Gender::FEMALE, 0),
                           ProjectConfig::CHAR_FACE.GetValue(Gender::FEMALE, 0));
    startTask(play());
}

// --- The prologue. Its page may have come with the download only, so the scene does not hold it.

Routine AvatarMode::play() {
    const Ref<DownloadMode> download = DownloadMode::instance;
    const Ref<Object> page = FileManager::OpenUI("prefab", "EventMode", object(), true);
    em = page ? page->get<EventMode>() : nullptr;
    download->FadeIn(true);
    if (em && em->Load(ConfigStringData::GetInstance()->GetConfig("1_avatar_prologueEvent"), "", false, -1, -1)) {
        for (const auto& button : {em->skipBtn, em->autoBtn, em->logBtn}) button->active(false);
    } else {  // whoever cannot be told how it begins comes in all the same
        if (page) page->destroy();
        em = nullptr;
    }
    // With em null, this wait and the two below that test em end at once, so a prologue that
    // cannot be shown leads straight to AskName.
    co_await Wait::whilst([this] { return em && em->IsLock(); });
    download->SwitchUI(false);
    download->FadeIn(false);
    co_await Wait::whilst([this] { return em && !em->IsClose(); });
    download->SwitchUI(true);  // to be seen while the story fades
    co_await Wait::whilst([this] { return bool(em); });
    // The story may have asked for the name already. This is for one that never ran or ended
    // without an accepted name.
    if (!isCreateAvatarSuccess) AskName(Caption::Get("1_avatar_createAvatar_question"));
    // isDone counts as well, because a failed creation ends in CloseWin without success.
    co_await Wait::until([this] { return isCreateAvatarSuccess || isDone; });
    CloseWin();
}

void AvatarMode::TakeGender(std::string_view tag) {
    const Text mark = ConfigStringData::GetInstance()->GetConfig("1_avatar_prologueGenderTag");
    // An empty mark would be found in every tag, so it is turned away first.
    if (mark.empty() || tag.find(mark) == tag.npos) return;
    // The search is for female because that word contains male, which would be found in both.
    avatar->gender = tag.find("female") == tag.npos ? Gender::MALE : Gender::FEMALE;
}

// --- The name

int AvatarMode::nameSize() {
    const int limit = ConfigIntData::GetInstance()->GetConfig("1_avatar_nameSize");
    return ConfigIntData::IsValidConfig(limit) ? limit : 8;
}

void AvatarMode::AskName(const Text& newQuestion) {
    constexpr int kCanChange = 1;
    question = newQuestion;
    // Opened at the first question and kept for the later ones.
    if (!InputMsgBox)
        if (const auto page = FileManager::OpenUI("prefab", "AvatarName", object(), false))
            InputMsgBox = page->get<UIPopUpInput>();
    if (!InputMsgBox) return logWarning("Didn't have UIPopUpInput.");
    InputMsgBox->Msg(Caption::Get("1_avatar_createAvatar_nameTitle"), question,
                     On(this, [this](Text name) { InputYes(name); }),
                     New<UIPopUpInputData>(Caption::Get("1_avatar_createAvatar_nameHint"), avatar->name, nameSize(),
                                           UIInput::Validation::None, kCanChange),
                     Caption::Get("1_avatar_createAvatar_nameOK"));
    InputMsgBox->ChangeHint->text(Caption::Get("1_avatar_createAvatar_nameRule", nameSize()));
}

std::string AvatarMode::SetName(const Text& name) {
    if (isBlank(name)) return Caption::Get("1_avatar_createAvatar_nameEmpty");
    const int limit = nameSize();
    // Counted in UTF-16 units, where a character outside the basic plane takes two: with a limit
    // of 8, four such emoji fill the name.
    if (utf16Length(name) > limit) return Caption::Get("1_avatar_createAvatar_nameSize", limit);
    avatar->name = name;
    return "";
}

void AvatarMode::InputYes(const Text& name) {
    if (const std::string mistake = SetName(name); !mistake.empty()) return refuse(mistake);
    // After the first success the character exists, so a name given later changes the profile and
    // does not create another.
    isCreateAvatarSuccess ? ChangeProfile() : CreateAvatar();
}

// What was typed stays in the field.
void AvatarMode::refuse(const std::string& why) {
    MsgNoReply->QuickMsg(why);
    AskName(question);
}

void AvatarMode::CreateAvatar() {
    const ServerAPI::Parameters looks{{"birthMonth", avatar->birthMonth},
                                      {"birthDay", avatar->birthDay},
                                      {"gender", int(avatar->gender)},
                                      {"hairID", avatar->hairID},
                                      {"faceID", avatar->faceID}};
    UILoading::Open(0);
    ServerAPI::CreateAvatar(looks, avatar->name, On(this, [this](ServerAPI::Response response) {
                                UILoading::Close(0);
                                CreateAvatarCB(response);
                            }));
}

// The checks go from the connection to the content: no answer, empty body, unreadable JSON, a
// needed login, then the error code. Only a bad name leads back to the question.
void AvatarMode::CreateAvatarCB(const ServerAPI::Response& response) {
    const auto fail = [this](std::string_view title, const std::string& message) {
        UIPopUp_::Open(Caption::Get(title), message, On(this, [this] { CloseWin(); }));
    };
    const std::string failed = Caption::Get("1_avatar_createAvatar_failed");
    if (response->IsFailed || response->IsDisconnect)
        return fail("uipop_system", Caption::Get("0_title_useTransferID") + Caption::Get("error_connect"));
    if (response->Result.empty())
        return fail("uipop_system", Caption::Get("0_title_useTransferID") + Caption::Get("error_resultEmpty"));
    Shared<APIData::LoginResult> result;
    if (!json::tryRead(response->Result, result) || !result) return fail("uipop_creating", failed);
    if (result->reLogin) return ServerAPI::ProcessResponse(response, nullptr);
    const std::string reason = LanguageLoader::ProcessString(result->result);
    constexpr int kBadName = -110;
    // Must come before the general test, since -110 is negative too and would send the player back
    // to the title.
    if (result->errorCode == kBadName) return refuse(failed + reason);
    if (result->errorCode < 0)
        return UIPopUp_::Open(Caption::Get("uipop_system"),
                              failed + "\n" + reason + "\n" + Caption::Get("uipop_returnTitle"),
                              [] { MySceneManager::SwitchScene(MySceneManager::TITLE); });
    // Set before the story goes on, since ChangeProfile starts from this profile when the name is
    // asked for again.
    ClientData::instance->myProfile = result->avatarData;
    isCreateAvatarSuccess = true;
    goOn();
}

// A prologue may ask again.
void AvatarMode::ChangeProfile() {
    const auto profile = New<UserInfo>(ClientData::instance->myProfile);
    profile->name = avatar->name;
    ServerRequest::run(
        this, {.failedCaption = "2_profile_personal_changeProfileFailed", .action = "2_profile_personal_changeProfile"},
        [profile](auto reply) { ServerAPI::ChangeProfile(profile, reply); }, [this](const ServerReply&) { goOn(); },
        On(this, [this] { AskName(question); }));
}

void AvatarMode::goOn() {
    if (em) em->goOn();
}
