#pragma once
#include "engine/base/text.h"
#include "engine/task/routine.h"

// The master data on this device: one archive that is compared with the server's at every start, and the enciphered
// tables unpacked from it.
class LocalDatabase {
public:
    // Downloads the archive unless the kept one is current, and unpacks it. Wait for IsInitialFinish, then look at
    // HasLocalCache.
    static Routine _InitialDownload(Text url);
    static bool IsInitialFinish() { return !processing; }
    static bool HasLocalCache;
    static float DownloadingProgress;  // 0 to 1

    // A table's JSON text. Empty when there is none, none when it cannot be deciphered.
    static Text GetTable(std::string_view tableName);
    // Enciphered tables in memory, which count before the files.
    static void AddTable(std::string_view name, Text table);
    static void ClearTable();

    static std::string dir();
    static constexpr std::string_view localDataFileName = "local.zip";

private:
    static bool processing;
};
