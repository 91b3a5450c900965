#pragma once

#include <boost/json.hpp>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Server {

/// An amount of a currency, a skin, a skin piece or a board object.
struct Item {
    unsigned id = 0;
    std::int64_t count = 1;
};
using Items = std::vector<Item>;

/// A row of a config table. A missing column reads as 0 or empty, and so do all columns of a row that was not found.
class Row {
public:
    explicit Row(const boost::json::value* json = nullptr) : json(json) {}
    explicit operator bool() const { return json != nullptr; }

    unsigned Id() const { return static_cast<unsigned>(Number("id")); }
    int Number(std::string_view column) const;  ///< `true` reads as 1
    double Real(std::string_view column) const;
    std::string Text(std::string_view column) const;
    /// Reads a list; a single number becomes a list of one.
    std::vector<int> Numbers(std::string_view column) const;
    /// Reads a list such as [id, count, id, count] or [{"id": …, "count": …}].
    Items Goods(std::string_view column) const;
    Row Child(std::string_view column) const;
    std::vector<Row> Children(std::string_view column) const;

private:
    const boost::json::value* json;
};

/// The game's config tables, each read on first use. Server code must not use the client's `TableDataMgr`, which
/// belongs to another thread.
class Tables {
public:
    explicit Tables(std::string content) : content(std::move(content)) {}

    /// Returns a table by the name of its file, such as "ShopDataTable"; throws if there is none.
    const std::vector<Row>& Rows(std::string_view table);
    Row Find(std::string_view table, std::int64_t id);
    int Constant(int id) { return Find("ConstValueTable", id).Number("value"); }
    /// Reads any JSON file, by its path below the content folder.
    Row File(const std::string& path);
    const std::string& Content() const { return content; }

    /// true if `Say` translates into English
    bool isEnglish = false;
    /// Returns the text, in English if `isEnglish` is true and texts/word_for_word.json in the content folder
    /// translates it.
    std::string Say(const std::string& chinese);

private:
    struct Table {
        std::vector<Row> rows;
        std::map<std::int64_t, Row> byId;
    };
    const Table& Load(std::string_view table);

    const std::string content;
    std::map<std::string, boost::json::value> files;
    std::map<std::string, Table, std::less<>> tables;
};

}  // namespace Server
