#pragma once

#include <boost/smart_ptr/local_shared_ptr.hpp>
#include <boost/smart_ptr/make_local_shared.hpp>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A text in a config row, which may be null or missing in the JSON file. It is then empty, and is written as null.
class RowText : public std::string {
public:
    RowText() = default;
    RowText(std::string text) : std::string(std::move(text)), present(true) {}
    RowText(std::string_view text) : RowText(std::string(text)) {}
    RowText(const char* text) : RowText(std::string(text)) {}
    bool IsAbsent() const { return !present; }

private:
    bool present = false;
};

/// A list in a config row, which may be null or missing in the JSON file. It is then empty. Copies share the items. A
/// wrong index throws an exception.
template <class T>
class RowList {
public:
    using value_type = T;
    using const_iterator = typename std::vector<T>::const_iterator;

    RowList() = default;
    explicit RowList(std::in_place_t) : RowList(std::vector<T>()) {}
    RowList(std::vector<T> items) : items(std::make_shared<const std::vector<T>>(std::move(items))) {}
    RowList(std::initializer_list<T> items) : RowList(std::vector<T>(items)) {}

    bool IsAbsent() const { return !items; }
    bool empty() const { return Items().empty(); }
    std::size_t size() const { return Items().size(); }
    const T& operator[](std::size_t index) const { return Items().at(index); }
    const_iterator begin() const { return Items().begin(); }
    const_iterator end() const { return Items().end(); }

    const std::vector<T>& Items() const {
        static const std::vector<T> none;
        return items ? *items : none;
    }
    operator const std::vector<T>&() const { return Items(); }
    friend bool operator==(const RowList& a, const RowList& b) { return a.Items() == b.Items(); }

private:
    std::shared_ptr<const std::vector<T>> items;
};

/// A shared pointer to a row, which stays valid after its table is unloaded. Use it only on the main thread: its
/// reference count is not atomic.
template <class Row>
using RowPtr = boost::local_shared_ptr<const Row>;

/// Adds the function `Clone`, which returns a copy that may be changed. Don't change its nested records: the copy
/// shares them with the original.
template <class Self>
struct Cloneable {
    boost::local_shared_ptr<Self> Clone() const {
        return boost::make_local_shared<Self>(static_cast<const Self&>(*this));
    }
};

/// Base of all rows that are found by id.
struct HasId {
    int id = 0;
};

template <class Self>
struct Row : HasId, Cloneable<Self> {};
