#pragma once
#include <algorithm>
#include <span>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/instance.h"
#include "engine/base/log.h"
#include "engine/base/shared.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "engine/text/number.h"

// The rows of one static table. A table class holds one, with an index for each way it is asked:
//
//   #include "engine/records/record.h"
//   #include "masterdata/master_table.h"
//
//   class TagData {
//   public:
//       struct Information {
//           RECORD(Information)
//           FIELD(int, id) = 0;
//       };
//       static TagData* GetInstance();
//       void SetDataInfo(const std::string& json);
//       List<Shared<Information>> GetTable() const { return rows.list().copy(); }  // pages may sort and cut it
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
//       return byId.findOrWarn("Missing Tag Information: ", id);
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

    // The indexes rest on its order: only copies leave the table's class.
    const List<Shared<Record>>& list() const { return rows_; }
    bool isLoaded() const { return version_ > 0; }
    int version() const { return version_; }

    template <class F>
    List<Shared<Record>> where(F test) const {
        std::vector<Shared<Record>> found;
        for (const Shared<Record>& row : rows_)
            if (test(*row)) found.push_back(row);
        return List<Shared<Record>>(std::move(found));
    }

private:
    List<Shared<Record>> rows_;
    int version_ = 0;
};

// Finds rows by the value of one member, or of several, without walking the table. With fewer keys than members it
// finds the rows that begin with them, ordered by the others; equal rows keep the order of the table. Sorted at the
// first question after each load.
template <class Record, auto... Members>
class RowIndex {
    template <class T>
    using Plain = std::remove_cvref_t<T>;
    template <class T>
    using Part = std::conditional_t<std::is_same_v<Plain<T>, Text>, std::string_view, Plain<T>>;
    using Key = std::tuple<Part<decltype(std::declval<const Record&>().*Members)>...>;

public:
    explicit RowIndex(const MasterTable<Record>& table) : table_(table) {}

    struct Entry {
        Key key;
        uint32_t place;  // in the table
        auto operator<=>(const Entry&) const = default;
    };
    template <class... K>
    std::span<const Entry> entries(const K&... keys) const {
        if (version_ != table_.version()) build();
        const auto head = [](const Entry& e) { return headOf<sizeof...(K)>(e.key); };
        const auto found = std::ranges::equal_range(entries_, HeadOf<sizeof...(K)>(keys...), {}, head);
        return {found.begin(), found.end()};
    }

    template <class... K>
    Shared<Record> find(const K&... keys) const {
        const auto found = entries(keys...);
        return found.empty() ? nullptr : table_.list()[found[0].place];
    }
    // The same; without such a row it logs the warning, followed by the key.
    template <class K>
    Shared<Record> findOrWarn(const char* warning, const K& key) const {
        Shared<Record> row = find(key);
        if (!row) logWarning(format("{0}{1}", warning, key));
        return row;
    }
    template <class... K>
    List<Shared<Record>> all(const K&... keys) const {
        const auto found = entries(keys...);
        return rowsAt(found.size(), [&](size_t i) { return found[i].place; });
    }
    // The rows with any of the keys, each once, in the order of the table.
    template <class K>
    List<Shared<Record>> among(const List<K>& keys) const {
        std::vector<uint32_t> places;
        for (const K& key : keys)
            for (const Entry& entry : entries(key)) places.push_back(entry.place);
        std::ranges::sort(places);
        places.erase(std::unique(places.begin(), places.end()), places.end());
        return rowsAt(places.size(), [&](size_t i) { return places[i]; });
    }

private:
    template <size_t N>
    static auto headOf(const Key& key) {
        const auto take = [&]<size_t... I>(std::index_sequence<I...>) {
            return std::tuple<std::tuple_element_t<I, Key>...>(std::get<I>(key)...);
        };
        return take(std::make_index_sequence<N>());
    }
    template <size_t N>
    using HeadOf = decltype(headOf<N>(std::declval<Key>()));

    template <class F>
    List<Shared<Record>> rowsAt(size_t count, F place) const {
        std::vector<Shared<Record>> found;
        found.reserve(count);
        for (size_t i = 0; i < count; i++) found.push_back(table_.list()[place(i)]);
        return List<Shared<Record>>(std::move(found));
    }
    void build() const {
        entries_.clear();
        entries_.reserve(table_.list().size());
        for (const Shared<Record>& row : table_.list())
            entries_.push_back({Key((*row).*Members...), uint32_t(entries_.size())});
        std::ranges::sort(entries_);
        version_ = table_.version();
    }

    const MasterTable<Record>& table_;
    mutable std::vector<Entry> entries_;
    mutable int version_ = 0;
};
