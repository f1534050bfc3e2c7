#pragma once
#include "net/server_request.h"
#include "social/chat/chat_type.h"
#include "ui/lists/base_scroll_view.h"

class UIToggle;
struct ChatLog;

// One conversation at a time, and the way to say something in it. The world chat asks for news by itself.
//
//   UIChatPanel::OpenChat(ChatType::personal, uid);
//
// A page that has a panel of its own tells it what to show:  UIChatPanel::OpenChat(*chat, ChatType::knight, knightUID);
class UIChatPanel : public Component {
    COMPONENT(UIChatPanel, Component)
public:
    SLOT(UILabel, titleLabel);
    SLOT(BaseScrollView, scrollView);
    SLOT(BaseScrollViewObject, myChatTemplate);  // for one's own lines
    SLOT(Object, autoUpdate);                    // for the world chat
    SLOT(UIToggle, autoToggle);
    FIELD(int, uiMaxSize) = 50;  // lines that are kept
    OPERATION(LeaveMessage)
    OPERATION(SwitchAutoUpdateChat)
    OPERATION(Close)

    // uid: of the partner, the knight order or the card; empty for the world. None where it cannot be opened.
    static Ref<Object> OpenChat(ChatType type, const Text& uid);
    static void OpenChat(UIChatPanel& panel, ChatType type, const Text& uid);
    // Names a conversation: all players share some types, the others have one with each partner.
    static std::string GetTalkIDKey(int type, std::string_view uid);

    void LeaveMessage();
    void SwitchAutoUpdateChat();
    void SetAutoUpdateChat(bool isAuto);
    void fetch();  // and show the newest line
    void Close();

protected:
    void onCreated() override;
    void onEnabled() override;
    void onFixedStep() override;

private:
    struct Talk {
        ChatType type = ChatType::none;
        Text target = "";
        std::string key() const { return GetTalkIDKey(int(type), target); }
        bool operator==(const Talk&) const = default;
    };
    void show(Talk next);
    bool isPage() const;  // or a part of one
    // done hears whether it is worth to ask again soon.
    void update(ServerRequest::Manner manner, const char* tag, const Text& message, Callback<bool> done);
    void sayUnfetched();
    bool take(const Talk& from, List<Shared<ChatLog>> lines);
    Routine ShowList(List<Shared<ChatLog>> lines);
    Ref<BaseScrollViewObject> makeRow(const ChatLog& line);
    void keepNewest();
    Text title() const;

    Talk talk, shown;
    bool autoRefreshChat = false, isUpdatingChat = false;
    bool isOpening = false;                    // and then shows its newest line
    float timer = 0, updateFrequency_now = 1;  // seconds
    Task filling;
};
