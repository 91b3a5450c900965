#pragma once

#include <string>

/// Writes the game's content as packs, which players download as an update. The resource server delivers the files of
/// the pack folder unchanged.
class PackWriter {
public:
    /// Replaces the whole pack folder. Throws if a file can't be read or written.
    static void Write(const std::string& contentFolder, const std::string& packFolder);
};
