#pragma once

#include <boost/json.hpp>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

using Ids = std::set<int>;
using Rows = std::map<int, boost::json::object>;

int Number(const boost::json::object& row, const char* key);

/// The shipped tables, which a test may spoil before it asks.
class ShippedTables {
public:
    using Keys = std::vector<const char*>;
    using Columns = std::vector<std::pair<const char*, Keys>>;
    static constexpr int kFirstObject = 10'000, kFirstIslandObject = 90'000;  // the island has tables of its own

    Rows& operator[](const std::string& table);
    static boost::json::value Read(const std::string& path);  ///< a file of content/

    // Every object that is named there, through loot tables too.
    void AddNamed(const boost::json::value& value, Ids& ids);
    void AddFrom(const boost::json::object& row, const Keys& keys, Ids& ids);
    void AddFrom(const char* table, const Keys& keys, Ids& ids);
    void AddFromFiles(const std::string& folder, Ids& ids);

    /// What players get for their garden: from shops, tasks, prizes, purchases and activities.
    Ids GiftsForHome();
    /// What these turn into or give; a festival's map reads copies of the tables.
    Ids YieldsOf(Ids sources, const std::string& copy = "");

private:
    std::map<std::string, Rows> tables;
};
