#pragma once

#include <string>
#include <string_view>

#include "engine/assets/install_package.h"

struct UpdateFileInfo;
struct VersionInfo;

/// Stores the asset packs on the player's device. An update waits in a second folder until it is complete, so a failed
/// update does not change the packs in use.
class PackStore {
public:
    static constexpr std::string_view PACK_INDEX = "assetPackIni.txt",  ///< tells which pack contains each asset
        VERSION_FILE = "versionInfo.txt";  ///< the packs' version, and the hash and size of each file

    /// True if the file is downloaded as it is. All other files are downloaded as archives, with ".zip" added to their
    /// names.
    static bool TravelsPlain(std::string_view path);
    /// Returns the name of the file to download: the file itself, or its archive.
    static std::string TravelName(std::string_view path);
    /// Reads the file, or its archive (see `TravelName`), from the install package.
    static Pending<PackageFile> ReadShipped(std::string_view path);

    // --- the steps of an update, in this order; all except `TakeOver` may run on another thread

    /// True if the device has this file, undamaged, among the packs in use or in the waiting update.
    static bool Has(const UpdateFileInfo& file);
    /// Adds a downloaded file to the waiting update, and unpacks it if it is an archive. Throws if a file differs from
    /// the list.
    static void Put(const VersionInfo& list, const UpdateFileInfo& file, const std::string& bytes);
    /// Marks the waiting update as complete. Call when no file is missing. Returns true if the update will change packs
    /// in use.
    static bool Seal(const std::string& list);
    /// Replaces the packs in use by the completed update. If this is interrupted, the next call finishes it.
    static void TakeOver();

    static bool IsInUse(std::string_view list);
    static void DeleteAll();

    // --- the start of the game

    /// Call before the packs are opened. Returns false if the packs must not be read until an update has checked them,
    /// for example because an earlier start with them failed. After a call has returned true, call `EndStart` before
    /// the next `BeginStart`. Otherwise, all later calls return false for the same packs, even in later runs.
    static bool BeginStart();
    /// Confirms that the game can start with the packs in use. Call when the start has succeeded and any update is
    /// finished.
    static void EndStart();
    /// Marks the packs in use as made for this version of the program.
    static void Claim();
    static bool AreOfThisProgram();
    /// True if the files that every start needs are undamaged.
    static bool AreRequiredFilesWhole();
};
