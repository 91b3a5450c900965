#pragma once

#include <iterator>

#include "config/row.h"

class RecordFormat;
template <class Record>
const RecordFormat& FormatOf();

/// The rows of one config table, of any type.
class TableRows;
using TablePtr = boost::local_shared_ptr<TableRows>;
using AnyRow = boost::local_shared_ptr<const void>;

TablePtr MakeTable();
/// Replaces the rows; an empty list changes nothing.
void SetRows(TableRows& table, std::vector<AnyRow> rows, const RecordFormat& format);
const std::vector<AnyRow>& AllRows(const TableRows& table);
const void* FindRow(const TableRows& table, int id);

/// The rows of a table in file order; they cannot be changed. To sort or shorten the list, copy it into a std::vector.
template <class Row>
class Rows {
public:
    using value_type = RowPtr<Row>;

    class Iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = RowPtr<Row>;

        Iterator() = default;
        Iterator(const Rows* rows, std::size_t index) : rows(rows), index(index) {}
        RowPtr<Row> operator*() const { return (*rows)[index]; }
        Iterator& operator++() { return ++index, *this; }
        Iterator operator++(int) { return {rows, index++}; }
        bool operator==(const Iterator& other) const { return index == other.index; }

    private:
        const Rows* rows = nullptr;
        std::size_t index = 0;
    };

    using const_iterator = Iterator;

    explicit Rows(TablePtr table) : table(std::move(table)), list(&AllRows(*this->table)) {}

    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, size()}; }
    bool empty() const { return list->empty(); }
    std::size_t size() const { return list->size(); }
    RowPtr<Row> operator[](std::size_t index) const { return {table, static_cast<const Row*>(list->at(index).get())}; }
    operator std::vector<RowPtr<Row>>() const {
        std::vector<RowPtr<Row>> copy;
        copy.reserve(size());
        for (std::size_t i = 0; i < size(); ++i) copy.push_back((*this)[i]);
        return copy;
    }

private:
    TablePtr table;
    const std::vector<AnyRow>* list;
};

/// One config table. Copies share the same rows. A default-constructed object refers to no table.
template <class Row>
class DataTable {
public:
    DataTable() = default;
    explicit DataTable(TablePtr rows) : rows(std::move(rows)) {}
    explicit DataTable(const std::vector<RowPtr<Row>>& list) : rows(MakeTable()) { SetData(list); }

    explicit operator bool() const { return rows != nullptr; }
    const TablePtr& AnyRows() const { return rows; }

    void SetData(const std::vector<RowPtr<Row>>& list) { SetRows(*rows, {list.begin(), list.end()}, FormatOf<Row>()); }
    Rows<Row> GetAllData() const { return Rows<Row>(rows); }
    Rows<Row> GetAllReadonlyData() const { return Rows<Row>(rows); }
    RowPtr<Row> GetData(int id) const {
        const void* row = FindRow(*rows, id);
        return row ? RowPtr<Row>(rows, static_cast<const Row*>(row)) : RowPtr<Row>();
    }

private:
    TablePtr rows;
};
