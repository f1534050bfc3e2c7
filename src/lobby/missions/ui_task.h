#pragma once
#include "engine/toolkit/ui_progress_bar.h"
#include "lobby/command_data.h"
#include "masterdata/task_data.h"
#include "ui/controls/consume_button_info.h"
#include "ui/lists/sort_n_filter_options.h"
#include "ui/tiles/ui_reward_res.h"
#include "ui/tiles/ui_template_card.h"

// A mission in a list. It never asks the server: what is clicked goes to the list.
class UITask : public BaseScrollViewObject {
    COMPONENT(UITask, BaseScrollViewObject)
public:
    // --- Parts
    SLOTS(UITemplateCard, rewards);
    SLOT(PreviewRewardList, rewardListHint);
    SLOT(UISprite, icon);
    SLOT(UILabel, nameLabel);
    SLOT(UILabel, infoLabel);
    SLOT(UILabel, progressLabel);
    SLOT(UIProgressBar, progressBar);
    SLOT(UILabel, timeLabel);
    SLOT(UILabel, viewTimeLabel);
    SLOT(UILabel, receivedTime);
    SLOT(UIButton, goButton);
    SLOT(UIButton, receiveButton);
    SLOT(UIButton, lockedButton);  // stands for these while the player lacks the pass that the mission takes
    SLOT(UISprite, lock);          // on it
    SLOT(UIButton, retrieveButton);
    SLOT(ConsumeButtonInfo, retrieveConsume);
    SLOT(UIButton, checkQuestButton);
    SLOT(Object, completeHint);  // all was done
    SLOTS(Object, readyHint);    // while the reward waits
    SLOTS(Object, recivedHint);  // when the player has it
    SLOT(Object, finishedHint);  // a day that was missed, but done
    OPERATION(GO)
    OPERATION(OnButtonClick)
    OPERATION(RetrieveButtonClick)
    OPERATION(CheckQuestDetail)

    // --- How the template wants it
    FIELD(int, taskID) = 0;             // a row that shows a certain mission by itself
    FIELD(bool, showReceived) = false;  // received ones stay in the list
    FIELD(bool, showReceiveBtnWhenReceived) = true;
    FIELD(bool, prefixIgnoreReceivedOrNot) = false;  // they keep their place, too

    // --- What the list hears
    Callback<int> receiveCB;
    Callback<int, int> retrieveCB;  // with the missed day
    Callback<List<int>, List<int>> askQuestCB;

    // False: the row is to be hidden. order: of the list; what can be received always comes first. countLogIndex: the
    // missed day that the row offers, below 0 for none.
    bool Initialize(const Shared<TaskData::Information>& info, SortOrder order, int countLogIndex = -1);
    bool canReceive = false;
    List<Shared<TaskData::Information>> step;  // missions for the same deed, which are received together

    // The pass was bought.
    void JumpOpen();
    void GO();
    void OnButtonClick() { receiveCB(taskID); }
    void RetrieveButtonClick();
    void CheckQuestDetail() { askQuestCB(info->pArray1, info->pArray2); }

    // Until when something is shown matters only near its end.
    static bool IsViewTimeNear(const TimePeriod& viewTime);

protected:
    void onEnabled() override;

private:
    void showContent() const;
    void showState(const Shared<TaskProgress>& progress, bool isReceived);
    void showTimes(const Shared<TaskProgress>& progress) const;
    void setupRetrieve();

    Shared<TaskData::Information> info;
    Shared<CommandData> command;
    int countLogIndex = -1, requireRetrieveAmount = 0;
};
