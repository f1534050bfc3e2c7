/*
 * Keeps entries in a deque in order of insertion and finds them by scanning, or through a hash
 * table of entry numbers once there are more than eight. Lookups by key go through indexOf;
 * operator[] appends a missing entry and then indexes it. Copies of a Map share one Data, and the
 * methods that change it are const because they alter what is shared. A none map gets its Data on
 * the first write, so copies taken before that stay none and separate.
 */
#pragma once
#include <deque>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/list.h"
#include "engine/base/text.h"

// A dictionary that is walked in the order of insertion; replacing a value keeps its place. Shared by
// everyone who holds it, like List; None reads as empty.
template <class K, class V>
class Map {
    static constexpr bool kText = std::is_same_v<K, Text>;
    using Key = std::conditional_t<kText, std::string_view, const K&>;
    struct Data {
        std::deque<std::pair<K, V>> entries;  // adding one leaves the others where they are
        std::vector<uint32_t> buckets;        // entry number + 1; only built once a scan gets slow
    };

public:
    using Entry = std::pair<K, V>;

    Map() = default;
    Map(std::nullptr_t) {}
    Map(std::initializer_list<Entry> entries) {
        data();
        for (const Entry& e : entries) set(e.first, e.second);
    }

    size_t size() const { return data_ ? data_->entries.size() : 0; }
    int count() const { return int(size()); }
    bool empty() const { return size() == 0; }

    // The value in place, or nullptr; valid until something is removed from the map.
    V* find(Key key) const {
        const ptrdiff_t i = indexOf(key);
        return i < 0 ? nullptr : &data_->entries[size_t(i)].second;
    }
    // The number of its entry, or -1.
    ptrdiff_t indexOf(Key key) const {
        if (!data_) return -1;
        const auto& entries = data_->entries;
        const auto& buckets = data_->buckets;
        if (buckets.empty()) {
            for (size_t i = 0; i < entries.size(); i++)
                if (entries[i].first == key) return ptrdiff_t(i);
            return -1;
        }
        // Walks on from the key's bucket to the first free one, which proves the key absent. The
        // table is at most half full, so the walk ends.
        for (size_t b = hash(key) & (buckets.size() - 1); buckets[b]; b = (b + 1) & (buckets.size() - 1))
            if (entries[buckets[b] - 1].first == key) return ptrdiff_t(buckets[b]) - 1;
        return -1;
    }
    bool contains(Key key) const { return indexOf(key) >= 0; }
    V get(Key key, V otherwise = V()) const {
        const V* v = find(key);
        return v ? *v : otherwise;
    }
    V& operator[](Key key) const {
        if (V* v = find(key)) return *v;
        data().entries.emplace_back(K(key), V());
        index(size() - 1);
        return data_->entries.back().second;
    }
    void set(Key key, V value) const { (*this)[key] = std::move(value); }
    bool remove(Key key) const {
        const ptrdiff_t i = indexOf(key);
        if (i < 0) return false;
        data_->entries.erase(data_->entries.begin() + i);
        // The entries behind the removed one now have lower numbers, so the table has to be built
        // anew.
        rebuild();
        return true;
    }
    // Empties the shared Data in place, so other holders see it too; a none map becomes an empty
    // one that is no longer none.
    void clear() const { data() = Data(); }
    const Entry& entry(size_t i) const {
        if (i >= size()) raiseIndex(i, size());
        return data_->entries[i];
    }
    List<K> keys() const {
        List<K> keys{};
        keys.items();
        for (size_t i = 0; i < size(); i++) keys.add(data_->entries[i].first);
        return keys;
    }

    Map copy() const {
        Map m;
        if (data_) m.data_ = std::make_shared<Data>(*data_);
        return m;
    }
    bool isNone() const { return !data_; }
    friend bool operator==(const Map& m, std::nullptr_t) { return m.isNone(); }

    // Holds the Data itself, so a walk survives the map being reassigned or destroyed. The end is
    // checked against the current size, so entries added on the way are visited too.
    struct Iterator {
        std::shared_ptr<Data> data;
        size_t i = 0;
        auto operator*() const { return std::pair<const K&, V&>(data->entries[i].first, data->entries[i].second); }
        Iterator& operator++() { return i++, *this; }
        bool operator==(std::nullptr_t) const { return !data || i >= data->entries.size(); }
    };
    Iterator begin() const { return {data_}; }
    std::nullptr_t end() const { return nullptr; }

private:
    static constexpr size_t kScan = 8;

    static size_t hash(Key key) {
        size_t h;
        if constexpr (kText)
            h = std::hash<std::string_view>()(key);
        else
            h = std::hash<K>()(key);
        // Integer hashes are often the number itself. Multiplying spreads them, and the shift
        // brings better mixed bits down to where the bucket mask takes them.
        return h * 0x9E3779B97F4A7C15ull >> 20;
    }
    Data& data() const {
        if (!data_) data_ = std::make_shared<Data>();
        return *data_;
    }
    void index(size_t i) const {
        if (size() <= kScan) return;
        // The ninth entry builds the first table, with 32 buckets. That serves up to 16 entries;
        // the 17th finds 32 below 34 and rebuilds with 64.
        if (data_->buckets.size() < size() * 2) return rebuild();
        place(i);
    }
    void place(size_t i) const {
        auto& buckets = data_->buckets;
        size_t b = hash(data_->entries[i].first) & (buckets.size() - 1);
        while (buckets[b]) b = (b + 1) & (buckets.size() - 1);
        buckets[b] = uint32_t(i) + 1;
    }
    void rebuild() const {
        data_->buckets.clear();
        if (size() <= kScan) return;
        size_t n = 32;
        while (n < size() * 3) n *= 2;
        data_->buckets.assign(n, 0);
        for (size_t i = 0; i < size(); i++) place(i);
    }
    mutable std::shared_ptr<Data> data_;
};
