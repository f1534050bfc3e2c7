#include "sample/world/packer.h"

#include <algorithm>

#include "core/de_encode.h"
#include "engine/archive/zip_writer.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "masterdata/table_files.h"

namespace fs = std::filesystem;

namespace {

// Relative paths of all files below a folder, in one order on every machine.
std::vector<std::string> filesIn(const fs::path& folder) {
    std::vector<std::string> found;
    if (!fs::exists(folder)) return found;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) found.push_back(fs::relative(entry.path(), folder).generic_string());
    std::ranges::sort(found);
    return found;
}

void copyTree(const fs::path& from, const fs::path& to) {
    for (const std::string& file : filesIn(from)) {
        if (file.ends_with(".md")) continue;  // for those who work on it
        fs::create_directories((to / file).parent_path());
        fs::copy_file(from / file, to / file, fs::copy_options::update_existing);
    }
}

// A mistake is found here, with the file's name, and not on a player's device.
template <class T = JsonValue>
T parsed(const fs::path& file) {
    try {
        return json::read<T>(files::read(file.string()));
    } catch (const std::exception& e) {
        throw GameError(file.string() + ": " + e.what());
    }
}

}  // namespace

void WorldPacker::addCaptions(const std::string& folder, Captions& to) const {
    for (const std::string& file : filesIn(sample / "captions" / folder)) {
        const std::string language = fs::path(file).stem().string();
        for (const auto& [id, text] : parsed<Map<Text, Text>>(sample / "captions" / folder / file))
            to[id][language] = text;
    }
}

WorldPacker::Captions WorldPacker::captions(bool systemOnly) const {
    Captions all;
    addCaptions("system", all);
    if (!systemOnly) addCaptions("client", all);
    for (const auto& [id, texts] : all)
        for (const char* language : {"en", "tc"})
            if (!texts.contains(language)) throw GameError("caption \"" + id + "\" has no text in " + language);
    return all;
}

void WorldPacker::packShipped() const {
    const fs::path shipped = out / "shipped";
    for (const char* folder : {"2D", "SFX", "BGM", "titleBackground", "video"})
        copyTree(painted / folder, shipped / folder);
    copyTree(sample / "templates", shipped / "templates");
    copyTree(sample / "shipped", shipped);
    for (const std::string& file : filesIn(sample / "static"))
        files::write((shipped / "StaticData" / file).string(), json::write(parsed(sample / "static" / file)));
    files::write((shipped / "StaticData/LanguageSystem.json").string(), json::write(captions(true)));
    files::write((shipped / "StaticData/LanguageClient.json").string(), json::write(captions(false)));
}

void WorldPacker::packTables() const {
    copyTree(painted / "banners", out / "content/banner");
    copyTree(sample / "pages", out / "content/pages");
    fs::create_directories(out / "content/table");
    ZipWriter archive((out / "content/table/clientData.zip").string());
    const auto add = [&](const std::string& name, const std::string& json) {
        const Text cipher = DeEncode::EncryptString(json, DeEncode::cryptKey, DeEncode::cryptIV);
        archive.add(name, cipher, false);  // a cipher text does not get smaller
    };
    for (const auto& [name, rows] : readTableFiles(sample / "tables")) add(name, json::write(rows));
    add("LanguageClient.json", json::write(captions(false)));
    archive.save();
}

void WorldPacker::packServer() const {
    const fs::path tables = sample / "server/world";
    for (const std::string& file : filesIn(tables))
        files::write((out / "server" / file).string(), json::write(parsed(tables / file)));
}
