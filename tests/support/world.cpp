/*
 * Points the shipped folder at the sample world, resets the state, chooses English and holds the
 * named bundles for as long as the object lives.
 */
#include "tests/support/world.h"

#include <filesystem>

#include "engine/base/reset.h"
#include "tests/support/captions.h"

SampleWorld::SampleWorld(std::initializer_list<const char*> bundles) {
    // The world lies beside the test program, so the folder the tests start from doesn't matter.
    const std::string world = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "world";
    files::folders().shipped = world + "/shipped";
    resetAll();
    chooseLanguage("en");
    for (const std::string name : bundles)
        bundles_.push_back(std::make_unique<Bundle>(name, world + "/content/android/" + name));
}
