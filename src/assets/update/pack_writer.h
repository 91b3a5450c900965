#pragma once

#include <string>

/// Makes the form in which content reaches players: packs of files that belong together, what each pack needs, the
/// index of all names, and the version file. The resource server offers the folder as it is.
class PackWriter {
public:
    /// The pack folder is written anew. Throws when a file cannot be read or written.
    static void Write(const std::string& contentFolder, const std::string& packFolder);
};
