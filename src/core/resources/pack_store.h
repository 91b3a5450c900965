#pragma once

#include <string>
#include <string_view>

#include "engine/assets/install_package.h"

struct UpdateFileInfo;
struct VersionInfo;

/// The folder of asset packs on the player's device, and beside it another one where an update waits until it is whole.
/// The game reads only the first, so whatever breaks an update leaves the packs in use as they were.
class PackStore {
public:
    static constexpr std::string_view PACK_INDEX = "assetPackIni.txt",  ///< says where each asset lies
        VERSION_FILE = "versionInfo.txt";                               ///< lists all other files

    /// Packs come as archives of their name with ".zip", which stay beside them; all other files as they are.
    static bool TravelsPlain(std::string_view path);
    /// The file to load for it.
    static std::string TravelName(std::string_view path);
    /// Reads the file from the install package.
    static Pending<PackageFile> ReadShipped(std::string_view path);

    // --- an update, in this order; a worker may do all but the last step

    /// Whether the file lies there as it is listed, in use or waiting.
    static bool Has(const UpdateFileInfo& file);
    /// Lets a file wait, and what it holds if it is an archive. Throws unless all of it is as the list says.
    static void Put(const VersionInfo& list, const UpdateFileInfo& file, const std::string& bytes);
    /// Nothing is missing any more. True when packs in use are going to change.
    static bool Seal(const std::string& list);
    /// What is sealed replaces what is in use. A call that was broken off anywhere is completed by the next one.
    static void TakeOver();

    static bool IsInUse(std::string_view list);
    static void DeleteAll();

    // --- a start

    /// Whether packs may be read before an update has looked at them. Packs that do not fit the program could stop
    /// every start, so those that were in use when one broke off are not read so early again. To be asked once, before
    /// the first pack is opened.
    static bool BeginStart();
    /// The update has ended, if there was any.
    static void EndStart();
    /// The packs in use are for this version of the program.
    static void Claim();
    static bool AreOfThisProgram();
    /// Whether those that every start needs are as they are listed.
    static bool AreRequiredFilesWhole();
};
