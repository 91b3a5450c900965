#pragma once

#include <functional>
#include <string_view>

#include "storage/database.h"

class ResultTable;

/// The player's cache database: its file and its tables. Features read their tables once, while the game data loads,
/// and write them through `RewriteTable` and `UpdateTable`.
class CacheTables {
public:
    /// Opens the player's file and closes the one of the player before. A failure is logged; the game then goes on
    /// without a database.
    static void Init(int userId);
    static constinit bool isGameDropped;  ///< since the last `Init`, and its countdowns with it
    /// False also while a reconnect holds the game: its countdowns would be saved as shorter than they are.
    static bool KnowsCountdowns();
    /// Gives an empty file its tables.
    static void InitializeDatabase();
    static bool CheckHasTable(std::string_view name);
    /// The whole table. One that newer versions have added is created first.
    static ResultTable LoadTable(std::string_view name);
    static void CloseDBConnection();

    /// Writes one row; its values stand in the order of the columns.
    using Fill = std::function<void(Command& write)>;
    /// Empties the table and fills it anew. A failure undoes that and ends a larger save; else the player is told.
    static void RewriteTable(std::string_view name, const Fill& fill);
    /// Fills tables whose rows stay until one of the same key replaces them.
    static void UpdateTable(std::string_view name, const Fill& fill);

    static void CreatMajorFestivalsTable() { CreateTable("majorfestivalschapter_info"); }
    static void DatabaseForRecordBlacklist() { CreateTable("Blacklist"); }
    static void ActivityRedDotCheck() { CreateTable("ActivityRedDot"); }
    static void CreatePersonalityActivity() { CreateTable("PersonalityActivity"); }
    static void CreateVideoData() { CreateTable("Video"); }
    static void DatabaseForRecordLeague() { CreateTable("LeagueCache"); }

    // For readers that find a table of an early version, which lacks one of their columns.
    static void UpgradeDatabaseForChapterTrophyball() { DropAndCreate("trophyball_data"); }
    static void LeagueCacheDropAndCreate() { DropAndCreate("LeagueCache"); }
    static void ActivityRedDotDropAndCreate() { DropAndCreate("ActivityRedDot"); }
    static void DropVideoTable() { DropAndCreate("Video"); }

    static bool IsOpen();
    /// For what the operations above don't cover. Throws when no database is open.
    static Database& Connection();

private:
    static void CreateTable(std::string_view name);
    static void DropAndCreate(std::string_view name);
};
