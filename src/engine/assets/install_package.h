#pragma once

#include <string>
#include <string_view>

#include "engine/base/worker.h"

/// The result of reading a file: its bytes, or the reason why it could not be read.
struct PackageFile {
    std::string bytes;
    std::string error;
};

/// Reads a file that came with the install package, on a worker thread.
Pending<PackageFile> ReadPackageFile(std::string_view relativePath);
