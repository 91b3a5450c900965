#pragma once

#include <string>

/// Writes the game's content as players download it: packs of related files, a list of the packs that each pack needs,
/// the index of all names, and the version file. The resource server offers this folder unchanged.
class PackWriter {
public:
    /// Replaces the whole pack folder. Throws if a file can't be read or written.
    static void Write(const std::string& contentFolder, const std::string& packFolder);
};
