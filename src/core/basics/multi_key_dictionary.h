#pragma once

#include <unordered_map>

/// In no layout today. For values that are found by two keys: the inner dictionary of a new first key is made when it
/// is first asked for.
template <class Key1, class Key2, class Value>
class MultiKeyDictionary : public std::unordered_map<Key1, std::unordered_map<Key2, Value>> {
public:
    bool ContainsKey(const Key1& key1, const Key2& key2) const {
        const auto inner = this->find(key1);
        return inner != this->end() && inner->second.contains(key2);
    }
};

/// Compares enum keys by their numbers; serves a hash table as its hash and as its equality.
template <class Enum>
struct FastEnumIntEqualityComparer {
    static constexpr bool Equals(Enum first, Enum second) { return first == second; }
    static constexpr int GetHashCode(Enum value) { return static_cast<int>(value); }
    constexpr bool operator()(Enum first, Enum second) const { return Equals(first, second); }
    constexpr std::size_t operator()(Enum value) const { return static_cast<std::size_t>(GetHashCode(value)); }
};
