/*
 * Parses the templates of the sample world with checking on, both the loose ones and those inside
 * bundles, and turns each logged line into a failure. The second test goes the other way: it
 * parses templates with one mistake each and expects exactly one message about it. Both read the
 * outcome from a log capture that lives as long as one template.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/archive/zip_reader.h"
#include "engine/base/log.h"
#include "engine/template/template.h"
#include "tests/support/world.h"

namespace fs = std::filesystem;

// Every template of the sample world loads without a mistake, those in bundles too.
class TemplatesOfTheWorld : public testing::Test {
protected:
    void check(const std::string& xml, const std::string& file) {
        const LogCapture log;
        Template::isChecked = true;
        Template::parse(xml, file);
        // The space before the name keeps attributes that only end in "text" from matching.
        EXPECT_EQ(xml.find(" text=\""), xml.npos) << file << " speaks one language only";
        count++;
        for (const auto& line : log.lines) ADD_FAILURE() << line.text;
    }
    const SampleWorld world;
    int count = 0;
};

TEST_F(TemplatesOfTheWorld, HaveNoMistakes) {
    // Opened before the first template and held to the end, so each template is parsed with the
    // same bundles open.
    std::vector<std::unique_ptr<Bundle>> bundles;
    const fs::path shipped = files::folders().shipped;
    for (const auto& entry : fs::directory_iterator(shipped.parent_path() / "content/android")) {
        const std::string name = entry.path().filename();
        // These two lie in the folder among the bundles but are not opened as bundles.
        if (name != "android" && name != "filelist") bundles.push_back(std::make_unique<Bundle>(name, entry.path()));
    }
    for (const auto& entry : fs::recursive_directory_iterator(shipped))
        if (entry.path().extension() == ".xml")
            check(files::read(entry.path().string()), entry.path().lexically_relative(shipped));
    for (const auto& open : bundles) {
        const ZipReader bundle(shipped.parent_path() / "content/android" / open->name);
        for (int i = 0; i < bundle.count(); i++)
            if (bundle.name(i).ends_with(".xml")) check(bundle.read(i), open->name + "/" + bundle.name(i));
    }
    // A walk that found no templates would pass all the checks above, so their number is checked
    // as well.
    EXPECT_GT(count, 40);
}

TEST_F(TemplatesOfTheWorld, AreCheckedForNamesToo) {
    // Set here too, so that this test doesn't depend on the other one having run first.
    Template::isChecked = true;
    const std::pair<const char*, const char*> cases[] = {
        {"<sprite sprite='widnow'/>", "a.xml:1: no sprite is named \"widnow\"; did you mean \"window\"?"},
        {"<button pressedSprite='widnow'/>", "a.xml:1: no sprite is named \"widnow\"; did you mean \"window\"?"},
        {"<button\n key='ui_yse'/>", "a.xml:1: no caption is named \"ui_yse\"; did you mean \"ui_yes\"?"},
        {"<texture mainTexture='2D/emojj'/>",
         "a.xml:1: mainTexture cannot be \"2D/emojj\"; did you mean \"2D/emoji\"?"},
        {"<buton/>", "a.xml:1: no piece is named \"buton\"; did you mean \"button\"?"},
        {"<object component='UIRecycleGrid' m_cacheNum='1'/>", "a.xml:1: m_cacheNum must be 2 or more"},
        {"<object name='plus' component='LongPressDetector' longPressFunctionName='PressPlus'/>",
         "a.xml:1: \"plus\" has no operation \"PressPlus\" for a gesture"},
    };
    for (const auto& [xml, message] : cases) {
        const LogCapture log;
        Template::parse(xml, "a.xml");
        // Stops the test here if nothing was logged, as the next line reads the first entry.
        ASSERT_EQ(log.lines.size(), 1u) << xml;
        EXPECT_EQ(log.lines[0].text, message);
    }
}
