/*
 * Writes archives with ZipWriter and reads them back with ZipReader, then does the same with
 * enciphered and damaged ones. Archives live in a temporary folder that each test makes for
 * itself. Bad input has to end in a FormatError, including data that unpacks to more than the
 * caller allows.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/archive/gzip.h"
#include "engine/archive/zip_reader.h"
#include "engine/archive/zip_writer.h"
#include "engine/base/error.h"
#include "engine/crypto/base64.h"
#include "engine/files/temp_folder.h"

namespace {
void writeZip(const std::string& path, const std::vector<std::pair<std::string, std::string>>& entries) {
    ZipWriter zip(path);
    // The last argument asks for compression, here for .json entries only. That is how 300000
    // equal letters end up in an archive of less than 2000 bytes.
    for (const auto& [name, bytes] : entries) zip.add(name, bytes, name.ends_with(".json"));
    zip.save();
}
}  // namespace

TEST(Zip, GivesEntriesInTheirOrder) {
    const TempFolder folder;
    const std::string large(300000, 'x');
    writeZip(folder / "new/a.zip", {{"z.json", large}, {"Map/世界.txt", "text"}, {"empty", ""}});
    const ZipReader zip(folder / "new/a.zip");
    ASSERT_EQ(zip.count(), 3);
    EXPECT_EQ(zip.read(0), large);
    EXPECT_EQ(zip.name(1), "Map/世界.txt");
    EXPECT_EQ(zip.read(1), "text");
    EXPECT_EQ(zip.read(2), "");
    EXPECT_LT(std::filesystem::file_size(folder / "new/a.zip"), 2000u);
}

TEST(Zip, EqualEntriesGiveEqualArchives) {
    const TempFolder folder;
    for (const char* name : {"a.zip", "b.zip"}) writeZip(folder / name, {{"a.json", "text"}});
    // The bytes may depend on the entries alone, not on the name of the archive.
    EXPECT_EQ(files::read(folder / "a.zip"), files::read(folder / "b.zip"));
}

TEST(Zip, UnpacksOnlyBelowTheFolder) {
    const TempFolder folder;
    // Paths are judged after their dots are resolved: "a/../fine" stays inside as "fine", while
    // "a/../../out" climbs out and is refused. The folder entry "Map/" also gives false, since no
    // file is written for it.
    writeZip(folder / "a.zip", {{"Map/", ""},
                                {"Map/a.json", "1"},
                                {"../out", "2"},
                                {"/abs", "3"},
                                {"a/../../out", "4"},
                                {"a/../fine", "5"},
                                {"..", "6"}});
    const ZipReader zip(folder / "a.zip");
    std::vector<bool> unpacked;
    for (int i = 0; i < zip.count(); i++) unpacked.push_back(zip.extract(i, folder / "to"));
    EXPECT_EQ(unpacked, (std::vector<bool>{false, true, false, false, false, true, false}));
    EXPECT_EQ(files::read(folder / "to/Map/a.json"), "1");
    EXPECT_EQ(files::read(folder / "to/fine"), "5");
    EXPECT_FALSE(files::exists(folder / "out"));
}

TEST(Zip, ReadsEncipheredEntriesWithThePassword) {
    const TempFolder folder;
    // ZipWriter is given no password here, so the enciphered archive comes ready-made as base64. A
    // wrong password and a missing one fail in the same way.
    files::write(folder / "a.zip",
                 fromBase64("UEsDBAoACQAAAAkZmV3sGiEiFwAAAAsAAAAFAAAAYS50eHS0HwvP1s90S/N/yIuggdBPyfaqqM/72FBLBwjsGiEiFw"
                            "AAAAsAAABQSwECHgMKAAkAAAAJGZld7BohIhcAAAALAAAABQAAAAAAAAABAAAApIEAAAAAYS50eHRQSwUGAAAAAAEA"
                            "AQAzAAAASgAAAAAA"));
    EXPECT_EQ(ZipReader(folder / "a.zip", "pass").read(0), "secret text");
    EXPECT_THROW(ZipReader(folder / "a.zip", "wrong").read(0), FormatError);
    EXPECT_THROW(ZipReader(folder / "a.zip").read(0), FormatError);
}

TEST(Zip, DamageEndsInAMessage) {
    const TempFolder folder;
    writeZip(folder / "whole.zip", {{"a.json", "some text, some text"}, {"b", "more"}});
    const std::string whole = files::read(folder / "whole.zip");
    int failures = 0;
    // Catches FormatError alone, so an error of another type fails the test. The message has to
    // name the archive's path.
    const auto readAll = [&](const std::string& bytes) {
        files::writeCache(folder / "a.zip", bytes);
        try {
            const ZipReader zip(folder / "a.zip");
            for (int i = 0; i < zip.count(); i++) zip.read(i);
        } catch (const FormatError& e) {
            failures++;
            EXPECT_NE(std::string(e.what()).find(folder / "a.zip"), std::string::npos);
        }
    };
    for (size_t n = 0; n < whole.size(); n++) readAll(whole.substr(0, n));
    // Every shortened archive must fail, even the one lacking just its last byte.
    EXPECT_EQ(failures, int(whole.size()));
    // Here each byte in turn has all its bits flipped. Failures are not counted, because some
    // changes may go unnoticed; reading just has to end normally or in a FormatError.
    for (size_t n = 0; n < whole.size(); n++) {
        std::string damaged = whole;
        damaged[n] ^= 0xFF;
        readAll(damaged);
    }
}

TEST(Zip, WhatGrowsBeyondAllMeasureIsRefused) {
    const std::string bomb = gzip(std::string(100000, '\0'));
    EXPECT_EQ(gunzip(bomb).size(), 100000u);
    // The limit is one byte below the real size; without it the same data unpacks.
    EXPECT_THROW(gunzip(bomb, 99999), FormatError);
}
