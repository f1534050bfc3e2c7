// Feeds damaged texts and files to everything that reads some, and looks for crashes, hangs and floods of memory.
//   fuzz [seconds] [seed] [reader]   all readers, or those whose names begin so
//   fuzz FILE                        reads once more what made a reader fail
// Runs in the project's folder.
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/files.h"
#include "tests/fuzz/reader.h"

namespace fs = std::filesystem;

// Inputs begin with a line that names their reader; the fuzzer changes only what follows.
extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t most);
// For "json\n[1]" the newline is at 4, so head is 5 and only "[1]" is changed, with 5 bytes less
// room to grow. Without a newline head is size + 1, and the input stays as it is, as it does when
// the head leaves no room.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t most, unsigned) {
    const size_t head = size_t(std::find(data, data + size, '\n') - data) + 1;
    return head >= most || head > size ? size : head + LLVMFuzzerMutate(data + head, size - head, most - head);
}

namespace {

// Built at the first call, which must come after LLVMFuzzerInitialize has set the folders: making
// the examples reads and writes files.
std::vector<Reader>& readers() {
    static std::vector<Reader> readers = [] {
        std::vector<Reader> all;
        for (const auto& some : {textReaders(), fileReaders(), assetReaders(), tableReaders(), replyReaders()})
            all.insert(all.end(), some.begin(), some.end());
        return all;
    }();
    return readers;
}

std::string folder;  // of this run
bool isHunt = false;

// An empty name matches every reader. The count runs on across readers, so no example overwrites
// another.
void writeExamples(std::string_view wanted) {
    int count = 0;
    for (const Reader& reader : readers()) {
        if (!reader.name.starts_with(wanted)) continue;
        for (const std::string& example : reader.examples)
            std::ofstream(folder + "/inputs/" + std::to_string(count++)) << reader.name << '\n' << example;
    }
}

std::string firstLine(const fs::path& file) {
    std::string line;
    std::getline(std::ifstream(file) >> std::ws, line);
    return line;
}

std::string words() { return folder + "/words"; }  // what the hunt says, and the libraries that it feeds

// The hunt runs in a child, so that a fault can be reported whatever it was.
[[noreturn]] void report(int status) {
    // Read now, because the file goes with the folder below.
    const std::string said = files::read(words());
    // Shows at most the last 8000 bytes; the min keeps the start from wrapping below zero when
    // less was said.
    if (status != 0) std::fputs(said.substr(said.size() - std::min<size_t>(said.size(), 8000)).c_str(), stdout);
    for (const auto& file : fs::directory_iterator(folder)) {
        if (!file.path().filename().string().starts_with("fault-")) continue;
        // Faults are copied out of the folder before it is removed, so that the printed command
        // still finds them.
        const fs::path kept = fs::temp_directory_path() / file.path().filename();
        fs::copy_file(file, kept, fs::copy_options::overwrite_existing);
        std::printf("\nfuzz: reader \"%s\" has a fault; see it again with: build/fuzz %s\n", firstLine(kept).c_str(),
                    kept.c_str());
    }
    fs::remove_all(folder);
    constexpr std::string_view kCount = "executed_units: ";
    if (const size_t at = said.find(kCount); at != said.npos)
        std::printf("fuzz: %d inputs\n", std::atoi(said.c_str() + at + kCount.size()));
    // The status is the raw one of waitpid: an exit code of 1 arrives as 256, which exit() would
    // cut down to 0. So anything but 0 becomes 1.
    std::exit(status == 0 ? 0 : 1);
}

}  // namespace

void expect(bool holds, std::string_view message) {
    if (holds) return;
    // The length is passed along because a string_view need not end in a zero.
    std::fprintf(stderr, "%.*s\n", int(message.size()), message.data());
    // Aborting, unlike an exception, cannot be caught on the way, and makes libFuzzer write the
    // input to a file.
    std::abort();
}

// Found beside the executable, so it does not depend on the working folder.
std::string world() { return fs::read_symlink("/proc/self/exe").parent_path().string() + "/world"; }

std::vector<std::string> worldFiles(std::string_view below, std::string_view ending) {
    constexpr size_t kMost = 12, kLargest = 20'000;
    std::vector<std::string> found;
    for (const auto& file : fs::recursive_directory_iterator(world() + "/" + std::string(below)))
        if (file.is_regular_file() && file.path().native().ends_with(ending) && file.file_size() < kLargest)
            found.push_back(files::read(file.path().native()));
    // Directory order is not fixed, so equal sizes are ordered by content. The same files then
    // give the same examples, and the cut below keeps the smallest.
    std::ranges::sort(found, {}, [](const std::string& s) { return std::pair(s.size(), std::string_view(s)); });
    if (found.size() > kMost) found.resize(kMost);
    return found;
}

// libFuzzer calls this before it reads its arguments. For a hunt the process splits: the parent
// waits, reports and exits, while the child returns with new arguments. To read one file again
// nothing is split, and libFuzzer gets the arguments as they came.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    folder = std::string(fs::exists("/dev/shm") ? "/dev/shm" : "/tmp") + "/fuzz-" + std::to_string(getpid());
    files::folders() = {folder + "/persistent", folder + "/pictures", world() + "/shipped"};
    const std::vector<std::string> given(*arguments + 1, *arguments + *count);
    // Only a single argument that names a regular file means reading again; "fuzz 30" is a hunt of
    // 30 seconds.
    isHunt = given.size() != 1 || !fs::is_regular_file(given[0]);
    setLogHandler({});
    fs::create_directories(folder + "/inputs");
    if (!isHunt) return std::atexit([] { fs::remove_all(folder); });

    if (const pid_t hunt = fork(); hunt != 0) {
        // Stays 1 if waitpid fails, so a lost child counts as a fault.
        int status = 1;
        waitpid(hunt, &status, 0);
        report(status);
    }
    if (!std::freopen(words().c_str(), "w", stdout) || dup2(fileno(stdout), fileno(stderr)) < 0) std::exit(1);
    writeExamples(given.size() > 2 ? given[2] : "");
    // Static, like the pointers below, because libFuzzer uses both after this function has
    // returned.
    static std::vector<std::string> options{
        (*arguments)[0],
        "-max_total_time=" + (given.empty() ? "3" : given[0]),
        "-seed=" + (given.size() < 2 ? "1" : given[1]),
        "-artifact_prefix=" + folder + "/fault-",
        "-detect_leaks=0",
        "-timeout=20",
        "-rss_limit_mb=3000",
        "-malloc_limit_mb=1000",
        "-print_final_stats=1",
        folder + "/inputs",
    };
    static std::vector<char*> changed;
    for (std::string& option : options) changed.push_back(option.data());
    // An argument list ends with a null pointer, which the count leaves out.
    changed.push_back(nullptr);
    *count = int(options.size());
    *arguments = changed.data();
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view input(reinterpret_cast<const char*>(data), size);
    const size_t end = input.find('\n');
    const auto reader = std::ranges::find(readers(), input.substr(0, end), &Reader::name);
    // Mutation can't touch the first line, but other inputs may lack a known name. -1 keeps those
    // out of the corpus.
    if (end == input.npos || reader == readers().end()) return -1;
    // Each input starts from a reset program, so a fault does not hang on the inputs before it.
    resetAll();
    if (isHunt) setLogHandler({});
    // Only GameError is caught. Any other exception leaves the function and counts as a fault.
    try {
        reader->read(std::string(input.substr(end + 1)));
    } catch (const GameError& e) {
        expect(*e.what() != 0, "an error without a message");
        if (!isHunt) std::fprintf(stderr, "error: %s\n", e.what());
    }
    return 0;
}
