/*
 * Goes through the story scripts of the sample world and checks that what they name can be loaded,
 * and that the stories named by the tables exist in two languages. The fixture signs in to get the
 * tables and opens the world's bundles, and check() judges a single node. Both tests also demand
 * more than 40 finds, so that an empty folder or table cannot pass.
 */
#include <filesystem>

#include "core/file_manager.h"
#include "engine/archive/zip_reader.h"
#include "engine/base/log.h"
#include "engine/bundle/bundle.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_data.h"
#include "masterdata/char_event_data.h"
#include "masterdata/char_gossip_data.h"
#include "story/event_mode.h"
#include "tests/support/online.h"

namespace fs = std::filesystem;

namespace {

// Every story of the sample world, in every language: its commands, tags and whatever it names exist.
struct StoriesOfTheWorld : OnlineTest {
    StoriesOfTheWorld() {
        // Fills the tables first; the checks below look up cards, areas and quests in them.
        signIn();
        for (const auto& entry : fs::directory_iterator(worldFolder() + "/content/android"))
            if (const std::string name = entry.path().filename(); name != "android" && name != "filelist")
                bundles.push_back(std::make_unique<Bundle>(name, entry.path()));
    }

    void check(const EventNode& node) {
        // An empty name passes, as a node need not have a background or a sound; any other name
        // must have been found.
        const auto exists = [&](const Text& name, const auto& found, const char* what) {
            EXPECT_TRUE(name.empty() || found) << "no " << what << " is named \"" << name << "\"";
        };
        const auto isCard = [](int id) { return CardData::GetInstance()->GetDataInfo(id) != nullptr; };
        EXPECT_TRUE(node.IsLine() || EventMode::knowsCommand(node.command)) << node.command;
        // A negative id stands for no face.
        EXPECT_TRUE(node.faceID < 0 || isCard(node.faceID)) << node.faceID;
        exists(node.background, FileManager::LoadBG(node.background), "background");
        exists(node.music, FileManager::LoadBGM(node.music), "music");
        exists(node.sound, FileManager::LoadSFX(node.sound), "sound");
        exists(node.cv, FileManager::LoadVoice(node.cv), "voice");
        exists(node.prefab, FileManager::LoadCutScene(node.prefab), "cut-scene");
        // From here on the command decides what a field means: param is an effect for one and an
        // animation for another, so it is looked up only where it fits.
        if (node.command == "image on") exists(node.cg, FileManager::LoadBG(node.cg), "picture");
        if (node.command.starts_with("fx")) exists(node.param, FileManager::LoadFX(node.param), "effect");
        if (node.command == "spine on") exists(node.param, FileManager::LoadSkeletonAsset(node.param), "animation");
        std::string bundle, asset;
        // Splits the name into bundle and asset. For figures and wipes, a name without a bundle is
        // the id of a card, and one that is no number is looked up as 0.
        FileManager::AnalysisPath(node.assetName, bundle, asset);
        if (node.command == "sub title") exists(node.assetName, FileManager::LoadTemplate(bundle, asset), "page");
        if (node.command == "char on" || node.command == "wipe on")
            EXPECT_TRUE(bundle.empty() ? isCard(numberOr(node.assetName, 0))
                                       : FileManager::LoadTexture(bundle, asset) != nullptr)
                << node.assetName;
        EXPECT_TRUE(node.option.empty() || node.command == "switch") << "nobody is asked, and no tap leads on";
        // One flagged answer out of two fails, while none or both pass; the story page refuses
        // mixed choices.
        int flagged = 0;
        for (const auto& option : node.option) flagged += !option->pickFlagKey.empty();
        EXPECT_TRUE(flagged == 0 || flagged == node.option.count()) << "only some answers are for good";
    }

    std::vector<std::unique_ptr<Bundle>> bundles;
};

}  // namespace

TEST_F(StoriesOfTheWorld, HaveNoMistakes) {
    int count = 0;
    for (const auto& open : bundles) {
        if (!open->name.starts_with("event_")) continue;
        // The same bundle is read once more as a plain archive, to get at its files by index.
        const ZipReader files(worldFolder() + "/content/android/" + open->name);
        for (int i = 0; i < files.count(); i++) {
            if (files.name(i).starts_with("Tutorial_")) continue;  // they have commands of their own
            SCOPED_TRACE(open->name + "/" + files.name(i));
            EventNodes nodes;
            ASSERT_TRUE(json::tryRead(files.read(i), nodes));
            // Linking reports missing and double tags only in the log, so whatever it writes there
            // becomes a failure below.
            const LogCapture log;
            linkEvents(nodes);
            for (const auto& node : nodes) check(*node);
            for (const auto& line : log.lines) ADD_FAILURE() << line.text;
            count++;
        }
    }
    EXPECT_GT(count, 40);
}

TEST_F(StoriesOfTheWorld, AreThereWhereverATableNamesThem) {
    // Names may be empty where a row has no story, or come twice; neither does harm to the check.
    List<Text> named = kEmpty;
    for (const auto& story : CharEventData::GetInstance()->GetTable()) named.add(story->eventName);
    for (const auto& whisper : CharGossipData::GetInstance()->GetTable()) named.add(whisper->eventName);
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area))
            named.addRange({quest->story, quest->endStory});
    for (const Text& name : named)
        for (const char* language : {"en", "tc"})
            EXPECT_TRUE(name.empty() || FileManager::LoadTextAsset(name, language)) << name << " " << language;
    EXPECT_GT(named.count(), 40);
}
