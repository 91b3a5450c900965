#pragma once

#include <string>
#include <string_view>

#include "engine/base/worker.h"

/// What reading a file gave: its bytes, or the reason why there are none.
struct PackageFile {
    std::string bytes;
    std::string error;
};

/// Reads a file that the install package brought along, over some frames.
Pending<PackageFile> ReadPackageFile(std::string_view relativePath);
