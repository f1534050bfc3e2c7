/*
 * Reads the shipped list of seasonal titles and builds the picture for the present server time
 * below a given parent. Without a season or its template the default picture is used, and the
 * caller learns by an empty name that it has to choose the music itself.
 */
#include "startup/title_background_loader.h"

#include "core/file_manager.h"
#include "engine/base/instance.h"
#include "engine/base/log.h"
#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"
#include "engine/records/json.h"
#include "engine/template/template.h"
#include "net/server_clock.h"

DEFINE_RECORD(TitleBackgroundLoader::Information)

TitleBackgroundLoader* TitleBackgroundLoader::GetInstance() { return instanceOf<TitleBackgroundLoader>(); }

void TitleBackgroundLoader::InitTitleBackgroundFile() {
    const auto file = shippedResources()->load<TextAsset>("StaticData/TitleBackgroundSetting");
    // `datas` stays empty then, so no season is found and the default picture appears.
    if (!file || file->text.empty()) return logWarning("setting file is empty or null.");
    datas = json::read<List<Shared<Information>>>(file->text);
}

// The first one whose time has come.
Shared<TitleBackgroundLoader::Information> TitleBackgroundLoader::current() const {
    // Where periods overlap, the row that stands earlier in the file wins. Null rows are passed
    // over.
    return datas.find([now = ServerClock::serverTime()](const Shared<Information>& row) {
        return row && TimePeriod(row->dateBegin, row->dateEnd, 0).IsInTime(now, true);
    });
}

Text TitleBackgroundLoader::SetBackground(Ref<Object> parent, std::string_view defaultBackground) {
    const auto background = [](std::string_view name) {
        return shippedResources()->load<Template>("titleBackground/" + std::string(name));
    };
    const auto season = current();
    auto picture = season ? background(season->content) : nullptr;
    // Only the picture falls back here; the season's music is still tried below.
    if (!picture) picture = background(defaultBackground);
    if (picture) picture->make(parent);
    return season && FileManager::LoadBGM(season->bgm) ? season->bgm : "";
}
