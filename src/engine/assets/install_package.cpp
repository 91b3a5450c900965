/*
 * Reads package files on a worker thread and turns a rejected path or a FileError into an error
 * text.
 */
#include "engine/assets/install_package.h"

#include "engine/base/files.h"

Pending<PackageFile> ReadPackageFile(std::string_view relativePath) {
    // Copies the path, because the caller's text may be gone when the worker runs.
    return Pending<PackageFile>::Start([path = std::string(relativePath)]() -> PackageFile {
        if (!StaysInside(path)) return {{}, "not a file of the package: " + path};
        try {
            return {ReadFile(Folders::package + "/" + path), {}};
        } catch (const FileError& error) {
            return {{}, error.what()};
        }
    });
}
