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
    // Ids of objects begin at the first number, and those of the island's objects at the second.
    static constexpr int kFirstObject = 10'000, kFirstIslandObject = 90'000;

    Rows& operator[](const std::string& table);
    static boost::json::value Read(const std::string& path);  ///< reads a file below content/

    // These add to `ids` all objects that the value, row, table or folder names, including those in loot tables.
    void AddNamed(const boost::json::value& value, Ids& ids);
    void AddFrom(const boost::json::object& row, const Keys& keys, Ids& ids);
    void AddFrom(const char* table, const Keys& keys, Ids& ids);
    void AddFromFiles(const std::string& folder, Ids& ids);

    /// Returns the objects that players get for the home map: from shops, tasks, prizes, purchases and activities.
    Ids GiftsForHome();
    /// Returns the objects that the sources turn into or yield. `copy` is the prefix of the copied tables that a
    /// festival's map reads.
    Ids YieldsOf(Ids sources, const std::string& copy = "");

private:
    std::map<std::string, Rows> tables;
};
