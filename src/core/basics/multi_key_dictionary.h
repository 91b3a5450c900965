#pragma once

#include <unordered_map>

/// Not used at present. A map with two keys.
template <class Key1, class Key2, class Value>
class MultiKeyDictionary : public std::unordered_map<Key1, std::unordered_map<Key2, Value>> {
public:
    bool ContainsKey(const Key1& key1, const Key2& key2) const {
        const auto inner = this->find(key1);
        return inner != this->end() && inner->second.contains(key2);
    }
};

/// Hash and equality of enum keys, for hash tables.
template <class Enum>
struct FastEnumIntEqualityComparer {
    static constexpr bool Equals(Enum first, Enum second) { return first == second; }
    static constexpr int GetHashCode(Enum value) { return static_cast<int>(value); }
    constexpr bool operator()(Enum first, Enum second) const { return Equals(first, second); }
    constexpr std::size_t operator()(Enum value) const { return static_cast<std::size_t>(GetHashCode(value)); }
};
