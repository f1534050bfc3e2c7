#pragma once
#include "engine/base/callback.h"
#include "engine/base/list.h"
#include "ui/texts/ui_label_emoji.h"

// The dialog that tells the player something or asks a question. Each scene registers its own; callers reach it
// through Open. Texts come ready for display; an empty button text stands for the usual one. The dialog is hidden
// before a callback runs, so a callback may open the next one. Whoever asked before somebody else took the dialog gets
// his answer once it is closed: OK, or No to a question.
class UIPopUp_ : public Component {
    COMPONENT(UIPopUp_, Component)
public:
    static Ref<UIPopUp_> ins;  // of the current scene

    SLOT(UIWidget, Sprite);
    SLOT(Object, titleBar);  // holds the title; hidden without one
    SLOT(UILabel, Caption);
    SLOT(UILabelEmoji, Message);
    SLOT(Object, ButtonOK);
    SLOT(Object, InvisibleOK);
    SLOT(Object, ButtonYes);
    SLOT(Object, ButtonNo);
    SLOT(Object, InvisibleNo);
    SLOT(UILabel, LabelOK);
    SLOT(UILabel, LabelYes);
    SLOT(UILabel, LabelNo);
    OPERATION(OK)
    OPERATION(No)
    OPERATION(ForceClose)

    // With a root the lobby's dialog is loaded below it, or else `me` is taken. Nothing while there is a dialog.
    static void InitUIPopUp(Ref<Object> root = nullptr, Ref<UIPopUp_> me = nullptr);

    // With one button or two. Nothing to do after an answer: nullptr. Where the scene has no dialog, `ok` runs at once,
    // or `no` where there is one.
    static void Open(std::string_view caption, std::string_view msg);
    static void Open(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption = "");
    static void Open(std::string_view caption, std::string_view msg, Callback<> ok, Callback<> no,
                     std::string_view okCaption = "", std::string_view noCaption = "");
    static void Open(std::string_view caption, std::string_view msg, Callback<> ok, std::nullptr_t no) {
        Open(caption, msg, std::move(ok), Callback<>());
    }
    // Without a callback.
    static void Close();
    // Until the next dialog was answered.
    static void SetMsgAlignment(TextAlign alignment);

    // The same on this dialog; the first form has no button, and stays until somebody closes it.
    void Msg(std::string_view caption, std::string_view msg, bool activeSelf = true);
    void Msg(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption = "");
    void Msg(std::string_view caption, std::string_view msg, Callback<> ok, Callback<> no,
             std::string_view okCaption = "", std::string_view noCaption = "");
    void UpdateMsgAlignment(TextAlign alignment) { Message->alignment(alignment); }

    virtual void InitButton();
    virtual void InitialCallback();
    virtual void UnifiedCaption(std::string_view cap);
    virtual void UnifiedMsg(std::string_view msg);
    virtual void OK();
    virtual void No();
    virtual void ForceClose() { object().active(false); }
    virtual void CompleteUIPopUp();

protected:
    static std::string GetLanguage(std::string_view caption, std::string_view key);
    void onEnabled() override;

    Callback<> callbackOk, callbackNo;

private:
    void keepUnanswered();
    void answerReplaced();

    List<Callback<>> replaced;
};
