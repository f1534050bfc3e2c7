#include "engine/files/files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "engine/base/error.h"
#include "engine/files/temp_folder.h"

TEST(Files, WritesCreateFoldersAndReplaceTheFile) {
    const TempFolder folder;
    const std::string path = folder / "a/b/settings";
    EXPECT_TRUE(files::tryRead(path) == nullptr);
    EXPECT_THROW(files::read(path), GameError);
    files::write(path, "a longer first text");
    files::writeCache(path, "");
    EXPECT_TRUE(files::exists(path));
    EXPECT_FALSE(files::tryRead(path) == nullptr);
    EXPECT_EQ(files::read(path), "");

    files::write(path, "\xEF\xBB\xBFtext");
    EXPECT_EQ(files::tryReadText(path), "text");
    EXPECT_EQ(files::read(path).size(), 7u);
    files::remove(folder / "a");
    files::remove(folder / "a");
    EXPECT_FALSE(files::exists(path));
}

TEST(Files, AFailedWriteLeavesTheOldFileAndNothingBeside) {
    const TempFolder folder;
    const std::string path = folder / "identity";
    files::write(path, "old");

    // No file may grow beyond 100 bytes, as on a full disk.
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    const rlimit tight{100, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &tight);
    EXPECT_THROW(files::write(path, std::string(1000, 'x')), GameError);
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_EQ(files::read(path), "old");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

TEST(Files, FoldersAndDevicesAreNotRead) {
    EXPECT_THROW(files::read("/"), GameError);
    EXPECT_TRUE(files::tryRead("/dev/zero") == nullptr);
}
