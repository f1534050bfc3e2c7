#pragma once
#include "core/time_period.h"
#include "engine/scene/object.h"

// Chooses the picture behind the title, and its music, by the season.
class TitleBackgroundLoader {
public:
    struct Information {
        RECORD(Information)
        FIELD(Text, dateBegin) = "";
        FIELD(Text, dateEnd) = "";
        FIELD(Text, content) = "";  // a template among the shipped "titleBackground"
        FIELD(Text, bgm) = "";
    };

    static TitleBackgroundLoader* GetInstance();
    TitleBackgroundLoader() { InitTitleBackgroundFile(); }
    void InitTitleBackgroundFile();

    // Puts it below the parent. Gives the name of its music; empty when it has none.
    Text SetBackground(Ref<Object> parent, std::string_view defaultBackground);

private:
    Shared<Information> current() const;
    List<Shared<Information>> datas;
};
