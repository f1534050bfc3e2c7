#include "startup/download_mode.h"

#include "core/client_config.h"
#include "engine/records/json.h"
#include "engine/scene/scene.h"
#include "engine/template/template.h"
#include "masterdata/banner_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "startup/bundle_manager.h"
#include "tests/support/captions.h"
#include "tests/support/online.h"
#include "tests/support/pictures.h"

class DownloadModeTest : public OnlineTest {
protected:
    DownloadModeTest() {
        Scene::define("1_Download_Avatar", [] { Template::byName("scenes/1_Download_Avatar")->make(); });
        Scene::define("2_Lobby", [] {});
        Scene::define("0_Title", [] {});
        chooseLanguage("en");
        const auto info = outcomeOf([](auto callback) { ServerAPI::DownloadClientInfo(callback); });
        ClientData::instance->clientInfo = json::read<Shared<APIData::ClientInfo>>(info->Result);
        ClientData::instance->UpdateLocalDataCache(server.join("device").id, "", "device");
        call("Login");
    }
    static void enter() { Scene::load("1_Download_Avatar"), player::frames(1); }
    static bool isIn(const char* scene) { return Scene::active().name() == scene; }
    static const std::string& dialog() {
        static const std::string none;
        return UIPopUp_::ins && UIPopUp_::ins->object().active() ? UIPopUp_::ins->Message->text() : none;
    }
};

TEST_F(DownloadModeTest, Look) {
    const std::string banner = R"([{"id": 1, "type": 1, "order": 1, "bannerURL": "[cdn]/banner/festival_[lang].png"}])";
    for (const char* lang : {"en", "tc"})
        for (const auto& [w, h] : {std::pair(1920, 1080), {2400, 1080}, {1440, 1080}}) {
            openTestScreen(w, h);
            chooseLanguage(lang);
            const std::string end = std::string("_") + lang + std::to_string(w);
            files::remove(files::folders().persistent + "/bundles");
            files::remove(files::folders().persistent + "/filelist_android");
            BannerData::GetInstance()->SetDataInfo(w == 2400 ? "[]" : banner);
            server.faults.clear();
            server.faults.add("slow=1@/android/figures");
            enter();
            player::waitFor([&] { return !dialog().empty(); });
            player::frames(20);
            takePicture("dl_ask" + end);
            player::click("ButtonOK");
            player::frames(20);
            player::waitFor([&] { return BundleManager::DownloadingCurrent > 6; });
            takePicture("dl_run" + end);
            player::waitFor([&] { return BundleManager::DownloadingCurrent > 7; });
            player::frames(30);
            takePicture("dl_end" + end);
            BundleManager::UnloadAllBundles();
        }
}
