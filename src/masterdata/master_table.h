#pragma once
#include <algorithm>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/instance.h"
#include "engine/base/log.h"
#include "engine/base/shared.h"
#include "engine/records/json.h"
#include "engine/text/format.h"

// The rows of one static table. A table class holds one, with an index for each way it is asked:
//
//   class TagData {
//   public:
//       struct Information { RECORD(Information) FIELD(int, id) = 0; ... };
//       static TagData* GetInstance();
//       void SetDataInfo(const std::string& json);
//       const List<Shared<Information>>& GetTable() const { return rows.list(); }
//       Shared<Information> GetDataInfo(int id) const;
//
//   private:
//       MasterTable<Information> rows;
//       RowIndex<Information, &Information::id> byId{rows};
//   };
//
//   DEFINE_RECORD(TagData::Information)
//   TagData* TagData::GetInstance() { return instanceOf<TagData>(); }
//   void TagData::SetDataInfo(const std::string& json) { rows.load(json); }
//   Shared<TagData::Information> TagData::GetDataInfo(int id) const {
//       return byId.first("Missing Tag Information: ", id);
//   }
//
// Rows are shared and read only. They stay valid when a new load replaces the table.
template <class Record>
class MasterTable {
public:
    MasterTable() = default;
    MasterTable(const MasterTable&) = delete;

    // Replaces all rows; an empty text leaves none. What cannot be read raises a FormatError and changes nothing.
    void load(const std::string& json) { use(json::read<List<Shared<Record>>>(json)); }
    void use(List<Shared<Record>> rows) {
        rows.removeIf([](const Shared<Record>& row) { return !row; });
        rows.items().shrink_to_fit();
        rows_ = std::move(rows);
        version_++;
    }

    const List<Shared<Record>>& list() const { return rows_; }
    bool isLoaded() const { return version_ > 0; }
    int version() const { return version_; }

    template <class F>
    List<Shared<Record>> where(F test) const {
        List<Shared<Record>> found{std::initializer_list<Shared<Record>>()};
        for (const Shared<Record>& row : rows_.items())
            if (test(*row)) found.add(row);
        return found;
    }

private:
    List<Shared<Record>> rows_;
    int version_ = 0;
};

// Finds rows by the value of one member, or of several, without walking the table. Sorted at the first question after
// each load; rows with equal keys keep the order of the table.
template <class Record, auto... Members>
class RowIndex {
    template <class T>
    using Plain = std::remove_cvref_t<T>;
    template <class T>
    using Part = std::conditional_t<std::is_same_v<Plain<T>, Text>, std::string_view, Plain<T>>;
    using Key = std::tuple<Part<decltype(std::declval<const Record&>().*Members)>...>;
    using Entry = std::pair<Key, uint32_t>;

public:
    explicit RowIndex(const MasterTable<Record>& table) : table_(table) {}

    template <class... K>
    Shared<Record> find(const K&... key) const {
        const auto [from, to] = range(Key(key...));
        return from == to ? nullptr : table_.list()[from->second];
    }
    // The same; without such a row it logs the warning, followed by the key.
    template <class K>
    Shared<Record> first(const char* warning, const K& key) const {
        Shared<Record> row = find(key);
        if (!row) logWarning(format("{0}{1}", warning, key));
        return row;
    }
    template <class... K>
    List<Shared<Record>> all(const K&... key) const {
        const auto [from, to] = range(Key(key...));
        List<Shared<Record>> found{std::initializer_list<Shared<Record>>()};
        found.reserve(size_t(to - from));
        for (auto e = from; e != to; ++e) found.add(table_.list()[e->second]);
        return found;
    }
    // The rows with any of the keys, each once, in the order of the table.
    template <class K>
    List<Shared<Record>> among(const List<K>& keys) const {
        std::vector<uint32_t> places;
        for (const K& key : keys)
            for (auto [e, to] = range(Key(key)); e != to; ++e) places.push_back(e->second);
        std::ranges::sort(places);
        places.erase(std::unique(places.begin(), places.end()), places.end());
        List<Shared<Record>> found{std::initializer_list<Shared<Record>>()};
        for (const uint32_t place : places) found.add(table_.list()[place]);
        return found;
    }

private:
    auto range(const Key& key) const {
        if (version_ != table_.version()) build();
        return std::ranges::equal_range(entries_, key, {}, &Entry::first);
    }
    void build() const {
        entries_.clear();
        entries_.reserve(table_.list().size());
        for (const Shared<Record>& row : table_.list()) entries_.emplace_back(Key((*row).*Members...), entries_.size());
        std::ranges::sort(entries_);
        version_ = table_.version();
    }

    const MasterTable<Record>& table_;
    mutable std::vector<Entry> entries_;
    mutable int version_ = 0;
};
