#pragma once
#include "engine/toolkit/ui_input.h"

// How one field of a text dialog begins and what it accepts. Limits of 0 or less are none.
struct UIPopUpInputData {
    Text defaultText = "";  // grey, while the field is empty
    Text value = "";
    int limit = -1;
    int least = -1;
    UIInput::Validation validation = UIInput::Validation::None;
    int changeHint = 2;   // 0: cannot be changed later, 1: can be, else no hint
    bool secret = false;  // masked, and emptied when the dialog closes
    // What it is about: when sending the text has failed, the next dialog about the same begins with it.
    Text subject = "";

    UIPopUpInputData() = default;
    UIPopUpInputData(Text dText, Text val, int limit, UIInput::Validation valid, int change = 2, int least = -1,
                     Text subject = "")
        : defaultText(std::move(dText)),
          value(std::move(val)),
          limit(limit),
          least(least),
          validation(valid),
          changeHint(change),
          subject(std::move(subject)) {}
};

// The same for one of two fields.
struct doubleInputData : UIPopUpInputData {
    bool reachLeast = false;  // true: a text that is too short is wrong while typing already
    Text InputTitle = "";
    Ref<UIInput> InputUI;

    doubleInputData() = default;
    doubleInputData(Text dText, Text val, int limit, UIInput::Validation valid, bool reachLeast, Text InputTitle,
                    int change = 2, int least = -1)
        : UIPopUpInputData(std::move(dText), std::move(val), limit, valid, change, least),
          reachLeast(reachLeast),
          InputTitle(std::move(InputTitle)) {}
    void SetInputUI(Ref<UIInput> ui) { InputUI = ui; }
};
