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

/// Text in a config row. A missing text reads as empty, but is written as null.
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

/// List in a config row: numbers, texts or records. Copies share the items, which never change. A missing list reads as
/// empty. An index past the end throws, because tables come from outside.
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

/// Shared pointer to a row, which is read-only once loaded and stays valid after its table is unloaded. For the main
/// thread only: the reference count is not atomic, which saves time.
template <class Row>
using RowPtr = boost::local_shared_ptr<const Row>;

/// Gives a row the function `Clone`, which returns a changeable copy. The copy shares lists and nested records with the
/// original.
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
