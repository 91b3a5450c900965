#pragma once

#include <string>
#include <string_view>

#include "engine/assets/install_package.h"

struct UpdateFileInfo;
struct VersionInfo;

/// The folder of asset packs on the player's device, and a second folder that holds an update until it is complete. The
/// game reads only the first one, so an update that fails does not change the packs in use.
class PackStore {
public:
    static constexpr std::string_view PACK_INDEX = "assetPackIni.txt",  ///< tells which pack contains each asset
        VERSION_FILE = "versionInfo.txt";                               ///< lists all other files

    /// True if the file is downloaded as it is. Packs are downloaded as archives with ".zip" added to their names, and
    /// the archives are kept beside the packs.
    static bool TravelsPlain(std::string_view path);
    /// Returns the name of the file to download: the file itself, or its archive.
    static std::string TravelName(std::string_view path);
    /// Reads the file from the install package.
    static Pending<PackageFile> ReadShipped(std::string_view path);

    // --- the steps of an update, in this order; all but the last one may run on another thread

    /// True if the device has this file, undamaged, among the packs in use or in the waiting update.
    static bool Has(const UpdateFileInfo& file);
    /// Adds a file to the waiting update, and if it is an archive, its contents as well. Throws unless all of it
    /// matches the list.
    static void Put(const VersionInfo& list, const UpdateFileInfo& file, const std::string& bytes);
    /// Completes the waiting update. Call when no file is missing. Returns true if the update will change packs in use.
    static bool Seal(const std::string& list);
    /// Replaces the packs in use by the completed update. If this is interrupted, the next call finishes it.
    static void TakeOver();

    static bool IsInUse(std::string_view list);
    static void DeleteAll();

    // --- the start of the game

    /// Returns true if packs may be read before an update has checked them. Packs that do not fit the program could
    /// crash every start. So if a start fails, the packs that it used are not read this early again. Call it once,
    /// before the first pack is opened.
    static bool BeginStart();
    /// Call when the start has succeeded, after the update if there was one.
    static void EndStart();
    /// Marks the packs in use as made for this version of the program.
    static void Claim();
    static bool AreOfThisProgram();
    /// True if the files that every start needs are undamaged.
    static bool AreRequiredFilesWhole();
};
