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

/// Reads the shipped tables. A test can also put a fault into a row, to make sure that its check finds the fault.
class ShippedTables {
public:
    using Keys = std::vector<const char*>;
    using Columns = std::vector<std::pair<const char*, Keys>>;
    // The lowest id of any object, and the lowest id of the island's objects.
    static constexpr int kFirstObject = 10'000, kFirstIslandObject = 90'000;

    Rows& operator[](const std::string& table);
    static boost::json::value Read(const std::string& path);  ///< reads a file below content/

    // These functions add the ids of all objects that a value, row, table or folder mentions, directly or in a loot
    // table.
    void AddNamed(const boost::json::value& value, Ids& ids);
    void AddFrom(const boost::json::object& row, const Keys& keys, Ids& ids);
    void AddFrom(const char* table, const Keys& keys, Ids& ids);
    void AddFromFiles(const std::string& folder, Ids& ids);

    /// Returns the objects that players get for the home map: from shops, tasks, prizes, purchases and activities.
    Ids GiftsForHome();
    /// Returns all objects that players can make or harvest from the sources. `copy` is the prefix of a festival's
    /// tables.
    Ids YieldsOf(Ids sources, const std::string& copy = "");

private:
    std::map<std::string, Rows> tables;
};
