#pragma once

#include <functional>
#include <string_view>

#include "engine/base/event.h"
#include "storage/database.h"

class ResultTable;

/// The player's cache database: its file and its tables. Features read their tables once, while the game data loads,
/// and write them through `RewriteTable` and `UpdateTable`.
class CacheTables {
public:
    /// Opens the player's file, and closes that of the previous player. If this fails, the error is logged, and the
    /// game continues without a database.
    static void Init(int userId);
    static constinit Event<void()> Event_Opening;  ///< raised by `Init` while no database is open
    /// True if the player's game has ended since the last `Init`, for example by a sign-out. Its state in memory must
    /// then no longer be saved.
    static constinit bool isGameDropped;
    /// True if the objects' countdowns can be saved. They are wrong while the game reconnects, and after it has ended
    /// (see `isGameDropped`).
    static bool KnowsCountdowns();
    /// Creates the tables that are missing in a new file, or in the file of an older version.
    static void InitializeDatabase();
    static bool CheckHasTable(std::string_view name);
    /// Returns the whole table. If the table is missing, creates it first, provided that its `TableOrigin` allows this.
    static ResultTable LoadTable(std::string_view name);
    static void CloseDBConnection();

    /// A function that calls `write` once for each row, with the values in the order of the columns.
    using Fill = std::function<void(Command& write)>;
    /// Replaces all rows of the table. If that fails, the old rows stay and the player is told. During a larger save,
    /// such as `SaveAllData`, throws instead.
    static void RewriteTable(std::string_view name, const Fill& fill);
    /// Adds rows to the table. A new row replaces an existing row with the same key.
    static void UpdateTable(std::string_view name, const Fill& fill);

    static void CreatMajorFestivalsTable() { CreateTable("majorfestivalschapter_info"); }
    static void DatabaseForRecordBlacklist() { CreateTable("Blacklist"); }
    static void ActivityRedDotCheck() { CreateTable("ActivityRedDot"); }
    static void CreatePersonalityActivity() { CreateTable("PersonalityActivity"); }
    static void CreateVideoData() { CreateTable("Video"); }
    static void DatabaseForRecordLeague() { CreateTable("LeagueCache"); }

    // The next functions drop a table and create it again. Call them if a table of an early version lacks a column.
    static void UpgradeDatabaseForChapterTrophyball() { DropAndCreate("trophyball_data"); }
    static void LeagueCacheDropAndCreate() { DropAndCreate("LeagueCache"); }
    static void ActivityRedDotDropAndCreate() { DropAndCreate("ActivityRedDot"); }
    static void DropVideoTable() { DropAndCreate("Video"); }

    static bool IsOpen();
    /// Returns the database, for uses that the functions above don't cover. Throws if none is open.
    static Database& Connection();

private:
    static void CreateTable(std::string_view name);
    static void DropAndCreate(std::string_view name);
};
