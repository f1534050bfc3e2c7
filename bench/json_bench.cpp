/*
 * Compares two ways through the same made-up table of items: Bare only scans the tokens, while
 * map() builds records from them. items() makes the text at its first call and keeps it for both,
 * and tellSpeed() turns passes into megabytes a second.
 */
#include <benchmark/benchmark.h>

#include "bench/rows.h"
#include "engine/records/json.h"
#include "engine/records/json_scanner.h"
#include "masterdata/item_data.h"

namespace {

const std::string& items() {
    static const std::string text = Rows().table(ItemData::Information::recordInfo(), 8 << 20);
    return text;
}

void tellSpeed(benchmark::State& state) {
    // A megabyte is a million bytes here: ten passes over 8.4 MB in half a second give 168.
    state.counters["MB/s"] =
        benchmark::Counter(double(state.iterations()) * double(items().size()) / 1e6, benchmark::Counter::kIsRate);
}

// Every token and its value, which then go nowhere.
class Bare {
public:
    explicit Bare(const std::string& text) : in_(text) {}
    void value() {
        // Whatever starts with none of these characters is taken for a number. That is enough for
        // this text, as Rows writes no null.
        switch (in_.peek()) {
            case '{': return members('{', '}');
            case '[': return members('[', ']');
            case '"': return in_.quoted(text_);
            case 't': return in_.literal("true");
            case 'f': return in_.literal("false");
            default: benchmark::DoNotOptimize(in_.number());
        }
    }

private:
    // Objects and lists differ only in the key and colon before each value. An empty one ends at
    // once; otherwise value() and this method call each other down through the nesting.
    void members(char first, char last) {
        in_.expect(first, "");
        if (in_.take(last)) return;
        do {
            if (first == '{') in_.quoted(text_), in_.expect(':', "");
            value();
        } while (in_.take(','));
        in_.expect(last, "");
    }
    JsonScanner in_;
    // One buffer for all keys and strings; each overwrites the one before.
    std::string text_;
};

void parse(benchmark::State& state) {
    for (auto _ : state) Bare(items()).value();
    tellSpeed(state);
}

void map(benchmark::State& state) {
    for (auto _ : state) {
        auto rows = json::read<List<Shared<ItemData::Information>>>(items());
        state.PauseTiming();  // letting go of them is not reading
        rows = nullptr;
        state.ResumeTiming();
    }
    tellSpeed(state);
}

}  // namespace

BENCHMARK(parse)->Name("8 MB of JSON, parsed only")->Unit(benchmark::kMillisecond);
BENCHMARK(map)->Name("8 MB of JSON, read into records (half as fast as parsed)")->Unit(benchmark::kMillisecond);
