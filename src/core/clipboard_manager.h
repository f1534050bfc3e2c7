/*
 * Hands a text to the device's clipboard, exactly as given.
 */
#pragma once
#include "engine/device/clipboard.h"

class ClipboardManager {
public:
    static void CopyToClipboard(const std::string& input) { Clipboard::text(input); }
};
