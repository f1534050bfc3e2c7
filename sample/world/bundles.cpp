#include <algorithm>
#include <map>

#include "core/de_encode.h"
#include "engine/archive/zip_writer.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/text_tools.h"
#include "sample/world/packer.h"
#include "startup/bundle_manager.h"

namespace fs = std::filesystem;

namespace {

// Bundles are the folders of sample/bundles, of the painted bundles and of the stories; each may add to one.
std::map<std::string, std::map<std::string, fs::path>> bundleSources(const std::vector<fs::path>& roots) {
    std::map<std::string, std::map<std::string, fs::path>> bundles;
    for (const fs::path& root : roots) {
        if (!fs::exists(root)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(root)) {
            if (!entry.is_regular_file()) continue;
            const fs::path path = fs::relative(entry.path(), root);
            bundles[path.begin()->string()][path.lexically_relative(*path.begin()).generic_string()] = entry.path();
        }
    }
    return bundles;
}

// One line a bundle: its name, "shipped" if a copy comes with the program, and the bundles that it needs.
std::map<std::string, std::vector<std::string>> bundleNotes(const fs::path& file) {
    std::map<std::string, std::vector<std::string>> notes;
    for (const Text& line : split(files::tryRead(file.string()), "\n")) {
        std::vector<std::string> words;
        for (const Text& word : split(line.substr(0, line.find('#')), " "))
            if (!word.empty()) words.push_back(word);
        if (!words.empty()) notes[words.front()].assign(words.begin() + 1, words.end());
    }
    return notes;
}

}  // namespace

void WorldPacker::packBundles() const {
    const std::string platform = BundleManager::GetPlatformName();
    const fs::path server = out / "content" / platform, shipped = out / "shipped" / platform;
    fs::create_directories(server);
    fs::create_directories(shipped);
    const auto notes = bundleNotes(sample / "bundles.txt");

    std::string manifest, shippedManifest;
    BundleManager::FileList list, shippedList;
    list.items(), shippedList.items();
    for (const auto& [name, sources] : bundleSources({sample / "bundles", painted / "bundles", out / "stories"})) {
        const std::string path = (server / name).string();
        {
            ZipWriter bundle(path);
            for (const auto& [asset, source] : sources) {
                const std::string type = source.extension().string();
                bundle.add(asset, files::read(source.string()), type != ".png" && type != ".ogg");
            }
            bundle.save();
        }
        const std::string bytes = files::read(path);
        std::string line = DeEncode::GetMd5Hash(bytes) + " " + name;
        bool ships = false;
        if (const auto note = notes.find(name); note != notes.end())
            for (const std::string& word : note->second)
                word == "shipped" ? void(ships = true) : void(line += " " + word);
        const auto row = New<BundleManager::BundleFileInfo>();
        row->filename = name;
        row->size = int64_t(bytes.size());
        row->crc = DeEncode::GetCRC32Hash(bytes);
        manifest += line + "\n";
        list.add(row);
        if (!ships) continue;
        fs::copy_file(path, shipped / name, fs::copy_options::overwrite_existing);
        shippedManifest += line + "\n";
        shippedList.add(row);
    }

    const auto finish = [&platform](const fs::path& folder, const std::string& manifest, const auto& list) {
        ZipWriter bundle((folder / platform).string());
        bundle.add("manifest.manifest", manifest);
        bundle.save();
        files::write((folder / "filelist").string(), json::write(list));
    };
    finish(server, manifest, list);
    finish(shipped, shippedManifest, shippedList);
}
