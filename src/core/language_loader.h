#pragma once
#include "core/texts.h"

// The caption tables, and texts that carry their own translations. Screens use Caption.
class LanguageLoader {
public:
    using Captions = Map<Text, Texts>;

    static LanguageLoader* GetInstance();
    LanguageLoader();
    // From the master data once their load has read them, else from what comes with the program.
    void InitLanguageFile(bool isInitByManager);

    std::string GetCaption(std::string_view captionID);
    std::string GetCaption(const Texts& texts) const;
    std::string GetSystemCaption(std::string_view captionID);
    std::string GetEmptyCaption(std::string_view captionID) const;
    bool IsEmptyCaption(std::string_view captionID) const { return !data.contains(captionID); }
    // Whether a look-up of the key that gave this caption has found nothing.
    bool IsEmptyCaption(std::string_view key, std::string_view caption) const;
    std::vector<std::string> captionIDs() const;
    Texts GetDataByKey(std::string_view key) const { return data.get(key); }

    // A text from the server or a table: "@{...}" holds the text in several languages, "#id" names a caption.
    static std::string ProcessString(std::string_view value);

private:
    Captions data;
    Captions data_system;  // for the title, until the master data are there
};
