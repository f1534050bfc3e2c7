/*
 * Writes a small set of captions and language tables into the folder for shipped files and then
 * picks English. The tables have to be there before chooseLanguage(), which looks up the tag in
 * them.
 */
#include "tests/support/captions.h"

#include "core/client_config.h"
#include "core/language_loader.h"
#include "engine/base/empty.h"
#include "engine/base/reset.h"
#include "engine/records/json.h"
#include "masterdata/lang_maintain_data.h"

CaptionWorld::CaptionWorld(Captions english) {
    resetAll();
    const auto ship = [](const std::string& name, const std::string& json) {
        files::writeCache(files::folders().shipped + "/StaticData/" + name + ".json", json);
    };
    LanguageLoader::Captions captions = kEmpty;
    // Both caption files get the same English texts.
    for (const auto& [id, text] : english) captions[id].set("en", text);
    ship("LanguageSystem", json::write(captions));
    ship("LanguageClient", json::write(captions));
    ship("LangMaintain", "[{'id':0,'tag':'tc'},{'id':1,'tag':'fr'},{'id':2,'tag':'de'},{'id':3,'tag':'en'}]");
    ship("LangEmptyRedirect", "[{'tag':'en','originalLang':['fr']}]");
    chooseLanguage("en");
}

void chooseLanguage(const std::string& tag) {
    // The setting holds the row's id, not the tag: en gives 3. The tag must be one of the table's.
    const auto row = LangMaintainData::GetInstance()->GetTable().find([&](const auto& row) { return row->tag == tag; });
    ClientConfig::Set(ClientConfigKey::ForNumber::system_language, row->id);
}
