/*
 * Reads, writes and lists files through the system's file descriptors, and turns failed calls into
 * FileError. OpenFile owns one descriptor and hides partial and interrupted calls. WriteFile and
 * WriteFileThrough both go through Replace, which fills a second file beside the target and then
 * renames it, while AppendFile writes to the target directly. The remaining functions check
 * whether a folder can take saved files and whether a relative path may be used.
 */
#include "engine/base/files.h"

#include <fcntl.h>
#include <fnmatch.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <stdexcept>
#include <utility>

namespace fs = std::filesystem;

std::string Folders::persistent, Folders::content, Folders::package;

// Reads errno at this moment, so it must be constructed right after the failed call, before
// another call can change the value.
FileError::FileError(std::string_view what, const std::string& path)
    : std::system_error(errno, std::generic_category(), std::string(what) + " " + path) {}

namespace {

// Refers to the caller's path without copying it, so the string must outlive this object. The
// destructor ignores errors from `close`; after writing, call Finish to see them.
class OpenFile {
public:
    OpenFile(std::string_view what, const std::string& path, int flags)
        : what(what), path(path), handle(open(path.c_str(), flags | O_CLOEXEC, 0644)) {
        if (handle < 0) Fail();
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() {
        if (handle >= 0) close(handle);
    }

    std::string ReadAll() {
        struct stat status{};
        if (fstat(handle, &status) != 0) Fail();
        // The extra byte leaves room to notice the end: for a file of 100 bytes, the first read
        // can return 100 and the next one, asking for 1 byte, returns 0.
        std::string bytes(static_cast<std::size_t>(std::max<off_t>(status.st_size, 0)) + 1, '\0');
        std::size_t size = 0;
        while (const std::size_t read = Read(bytes.data() + size, bytes.size() - size)) {
            size += read;
            // Without room left, the next read would ask for 0 bytes, return 0 and look like the
            // end of the file.
            if (size == bytes.size()) bytes.resize(2 * size);  // the file is longer than `fstat` said
        }
        bytes.resize(size);
        return bytes;
    }
    void Write(std::string_view bytes) {
        // One call may write only a part, so continue with the rest. A call interrupted by a
        // signal is repeated.
        while (!bytes.empty()) {
            const ssize_t written = write(handle, bytes.data(), bytes.size());
            if (written > 0) {
                bytes.remove_prefix(static_cast<std::size_t>(written));
            } else if (errno != EINTR) {
                Fail();
            }
        }
    }
    void WaitForDisk() {
        if (fsync(handle) != 0) Fail();
    }
    /// Closes the file, and throws for errors that the system reports only now, such as a full disk.
    void Finish() {
        // The handle is cleared before the result is checked, so the destructor does not close the
        // same number again when Fail throws.
        if (close(std::exchange(handle, -1)) != 0) Fail();
    }

private:
    std::size_t Read(char* to, std::size_t size) {
        while (true) {
            const ssize_t count = read(handle, to, size);
            if (count >= 0) return static_cast<std::size_t>(count);
            if (errno != EINTR) Fail();
        }
    }
    [[noreturn]] void Fail() const { throw FileError(what, path); }

    std::string_view what;
    const std::string& path;
    int handle;
};

void MakeFolderOf(const std::string& path) {
    const fs::path folder = fs::path(path).parent_path();
    if (!folder.empty()) fs::create_directories(folder);
}

template <class Iterator>
void Collect(const std::string& folder, const std::string& pattern, std::vector<std::string>& found) {
    // With an error code instead of exceptions, a missing folder gives an iterator equal to `end`.
    // An error while advancing also ends the loop, and the files found so far are kept. The
    // pattern is compared with the file name only, not with its folder.
    std::error_code error;
    for (Iterator at(folder, fs::directory_options::skip_permission_denied, error), end; at != end;
         at.increment(error)) {
        const std::string name = at->path().filename().string();
        if (at->is_regular_file(error) && fnmatch(pattern.c_str(), name.c_str(), FNM_NOESCAPE) == 0) {
            found.push_back(at->path().string());
        }
    }
}

// The new file lies in the same folder because `rename` cannot move between file systems. It is
// closed before the rename, so a late write error still leaves the old file in place. Its name is
// fixed, so two threads must not write the same path at once.
void Replace(const std::string& path, std::string_view bytes, bool waitsForDisk) {
    MakeFolderOf(path);
    const std::string fresh = path + ".new";
    try {
        OpenFile file("cannot write", fresh, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(bytes);
        if (waitsForDisk) file.WaitForDisk();  // without this, a power cut could leave the new file empty
        file.Finish();
        if (rename(fresh.c_str(), path.c_str()) != 0) throw FileError("cannot replace", path);
    } catch (const FileError&) {
        unlink(fresh.c_str());  // remove the incomplete file, since the disk may be full
        throw;
    }
}

}  // namespace

std::string ReadFile(const std::string& path) {
    return OpenFile("cannot read", path, O_RDONLY).ReadAll();
}

void WriteFile(const std::string& path, std::string_view bytes) {
    Replace(path, bytes, false);
}

void WriteFileThrough(const std::string& path, std::string_view bytes) {
    Replace(path, bytes, true);
}

void AppendFile(const std::string& path, std::string_view bytes) {
    MakeFolderOf(path);
    OpenFile file("cannot write", path, O_WRONLY | O_CREAT | O_APPEND);
    file.Write(bytes);
    file.Finish();
}

std::vector<std::string> ListFiles(const std::string& folder, std::string_view pattern, bool withSubfolders) {
    std::vector<std::string> found;
    if (withSubfolders) {
        Collect<fs::recursive_directory_iterator>(folder, std::string(pattern), found);
    } else {
        Collect<fs::directory_iterator>(folder, std::string(pattern), found);
    }
    // The system lists folders in no particular order.
    std::sort(found.begin(), found.end());
    return found;
}

void CheckThatItCanSave(const std::string& folder) {
    constexpr std::uintmax_t kRoom = 10 << 20;
    const std::string trial = folder + "/trial";
    try {
        fs::create_directories(folder);
        // Takes the same way as a real save, including the second file and the rename.
        WriteFile(trial, "x");
        fs::remove(trial);
    } catch (const std::exception& error) {
        throw std::runtime_error("Nothing can be saved in " + folder + ": " + error.what());
    }
    if (fs::space(folder).available < kRoom) {
        throw std::runtime_error("The disk is full: less than 10 MB are free in " + folder);
    }
}

// Judges the text alone, without looking at the disk. Only whole parts equal to ".." count: "a..b"
// passes, but "a/../b" is refused although it would end up inside.
bool StaysInside(std::string_view relativePath) {
    std::string text(relativePath);
    if (text.empty() || text.find('\0') != text.npos || (text.size() > 1 && text[1] == ':')) return false;
    // the path may come from an archive made on a system that uses backslashes
    std::replace(text.begin(), text.end(), '\\', '/');
    const fs::path path(text);
    return path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end();
}
