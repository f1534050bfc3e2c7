/*
 * Extends an invisible button's record with the popup texts and the picture's bundle and asset
 * that ButtonControllerByServer uses.
 */
#pragma once
#include "core/texts.h"
#include "masterdata/invisible_button_data.h"

// A lobby button that the server controls.
struct ButtonControllerDataByServer : InvisibleButtonData::Information {
    RECORD(ButtonControllerDataByServer, InvisibleButtonData::Information)
    FIELD(Texts, popup_title);
    FIELD(Texts, popup_message);
    FIELD(Text, pictrue_bundleName);
    FIELD(Text, pictrue_assetName);
};
