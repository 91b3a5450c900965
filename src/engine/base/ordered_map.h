/*
 * Combines a vector of separately allocated entries, which holds the order, with a hash map from
 * each key to its index in that vector. Lookups by key go through the hash map and then the
 * vector; iteration and At use the vector alone. Both containers must change together: emplace
 * appends to both, and erase removes from both and renumbers the rest.
 */
#pragma once

#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

/// A map that keeps its entries in the order of insertion and can return the i-th one. References to values stay valid
/// until their entry is erased. An existing key keeps its position when its value changes.
template <class Key, class Value>
class OrderedMap {
    using Entry = std::pair<const Key, Value>;
    using Entries = std::vector<std::unique_ptr<Entry>>;

    // Wraps a position in the vector and hides the unique_ptr, so that loops see entries. Both
    // iterator types hold a const_iterator; only Pair decides whether the value can be changed.
    // Unlike references to values, iterators can become invalid when an entry is added or erased.
    template <class Position, class Pair>
    struct Iterator {
        using iterator_category = std::forward_iterator_tag;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using pointer = Pair*;
        using reference = Pair&;

        Position position{};
        Pair& operator*() const { return **position; }
        Pair* operator->() const { return position->get(); }
        Iterator& operator++() { return ++position, *this; }
        Iterator operator++(int) { return {position++}; }
        friend bool operator==(const Iterator&, const Iterator&) = default;
    };

public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = Entry;
    using size_type = std::size_t;
    using iterator = Iterator<typename Entries::const_iterator, Entry>;
    using const_iterator = Iterator<typename Entries::const_iterator, const Entry>;

    OrderedMap() = default;
    // If a key occurs twice in the list, the first entry wins, because emplace leaves existing
    // keys alone.
    OrderedMap(std::initializer_list<Entry> list) {
        for (const Entry& entry : list) emplace(entry.first, entry.second);
    }
    OrderedMap(const OrderedMap& other) {
        for (const Entry& entry : other) emplace(entry.first, entry.second);
    }
    OrderedMap(OrderedMap&&) = default;
    // Takes its argument by value, so the copy or move is complete before anything here changes.
    // The swap then hands the old entries to the parameter, which destroys them. This also covers
    // self-assignment.
    OrderedMap& operator=(OrderedMap other) {
        entries.swap(other.entries), places.swap(other.places);
        return *this;
    }

    iterator begin() { return {entries.begin()}; }
    iterator end() { return {entries.end()}; }
    const_iterator begin() const { return {entries.begin()}; }
    const_iterator end() const { return {entries.end()}; }
    std::size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    /// Returns the entry at this index, in the order of insertion; throws if there is none.
    Entry& At(std::size_t index) { return *entries.at(index); }
    const Entry& At(std::size_t index) const { return *entries.at(index); }

    bool contains(const Key& key) const { return places.contains(key); }
    iterator find(const Key& key) { return {Find(key)}; }
    const_iterator find(const Key& key) const { return {Find(key)}; }
    Value& at(const Key& key) { return entries[places.at(key)]->second; }
    const Value& at(const Key& key) const { return entries[places.at(key)]->second; }
    // Adds a missing key with a value-initialized value, for example 0 for an int. Use at or find
    // to look up without adding.
    Value& operator[](const Key& key) { return emplace(key).first->second; }

    template <class... Args>
    std::pair<iterator, bool> emplace(const Key& key, Args&&... args) {
        // The size before the push is the index of the new entry: with three entries, a new key
        // gets 3. For an existing key, nothing is added and args are not used.
        const auto [place, isNew] = places.try_emplace(key, entries.size());
        if (isNew) {
            entries.push_back(std::make_unique<Entry>(std::piecewise_construct, std::forward_as_tuple(key),
                                                      std::forward_as_tuple(std::forward<Args>(args)...)));
        }
        return {{entries.begin() + static_cast<std::ptrdiff_t>(place->second)}, isNew};
    }

    /// Erases the entry. The index of every later entry decreases by 1.
    std::size_t erase(const Key& key) {
        const auto found = places.find(key);
        if (found == places.end()) return 0;
        // Copied first, because erasing from places invalidates found. The key is not read after
        // the lookup either, so it may refer to the key inside the erased entry.
        const std::size_t index = found->second;
        places.erase(found);
        entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(index));
        // Subtracts 1 where the comparison is true: after erasing index 1 of 0, 1, 2, the entry at
        // 2 moves to 1 and 0 stays. This visits every remaining key, so erasing takes linear time.
        for (auto& [other, place] : places) place -= place > index;
        return 1;
    }
    void clear() { entries.clear(), places.clear(); }

private:
    auto Find(const Key& key) const {
        const auto found = places.find(key);
        return found == places.end() ? entries.end() : entries.begin() + static_cast<std::ptrdiff_t>(found->second);
    }

    Entries entries;
    std::unordered_map<Key, std::size_t> places;
};
