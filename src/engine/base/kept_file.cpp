#include "engine/base/kept_file.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/base/files.h"
#include "engine/base/hash.h"
#include "engine/base/log.h"

namespace fs = std::filesystem;

namespace {

/// Begins the last line of a file, which holds the checksum. Don't change this text, because parsers must skip the
/// line. For JSON parsers, it is a comment. For protobuf parsers, it is an unknown field of 47 bytes: they read the
/// first "/" as the field's length.
constexpr std::string_view kSum = "\n// sha1 ";
constexpr std::size_t kLineSize = kSum.size() + 40;

std::string WithSum(std::string_view bytes) {
    return std::string(bytes) + std::string(kSum) + Sha1(bytes);
}

struct FoundFile {
    std::string path, bytes;
    std::string fault;  ///< empty if the file is intact

    explicit FoundFile(const std::string& file) : path(file) {
        try {
            bytes = ReadFile(file);
        } catch (const std::exception& error) {
            fault = error.what();
            return;
        }
        if (bytes.empty()) fault = "it is empty";
        const std::size_t end = bytes.size() - std::min(kLineSize, bytes.size());
        // Older versions of the program wrote no checksum.
        if (bytes.compare(end, kSum.size(), kSum) != 0) return;
        const std::string whole = bytes;
        bytes.resize(end);
        if (whole != WithSum(bytes)) fault = "its checksum is wrong";
    }
    bool IsWhole() const { return fault.empty(); }
};

bool IsNewer(const std::string& file, const std::string& than) {
    std::error_code unknown;
    return fs::last_write_time(file, unknown) > fs::last_write_time(than, unknown);
}

void SetAside(const std::string& file) {
    std::error_code ignored;
    std::string name = file + ".damaged";
    for (int i = 2; fs::exists(name, ignored); ++i) name = file + ".damaged" + std::to_string(i);
    fs::rename(file, name, ignored);
}

}  // namespace

void KeptFile::Write(std::string_view bytes, bool waitsForDisk) const {
    const std::string text = WithSum(bytes);
    (waitsForDisk ? WriteFileThrough : WriteFile)(path, text);
    WriteFile(path + ".copy", text);  // the first file is complete by now, so a crash can damage only the copy
}

bool KeptFile::Read(const std::function<void(const std::string&)>& take) const {
    std::vector<FoundFile> found;
    for (const std::string& name : {path, path + ".copy"}) {
        std::error_code ignored;
        if (fs::exists(name, ignored)) found.emplace_back(name);
    }
    // Prefer an intact copy to a damaged original. But `Write` writes the copy last. So if the original is newer, an
    // older version of the program saved it without updating the checksum, and its content is fine.
    const bool isOfOlderVersion =
        oldSum == OldSum::IsKept && found.size() == 2 && IsNewer(found[0].path, found[1].path);
    if (found.size() == 2 && !found[0].IsWhole() && found[1].IsWhole() && !isOfOlderVersion) {
        std::swap(found[0], found[1]);
    }

    const FoundFile* taken = nullptr;
    for (FoundFile& each : found) {
        if (taken || each.bytes.empty()) continue;
        try {
            take(each.bytes);
            taken = &each;
        } catch (const std::exception& error) {
            each.fault = error.what();
        }
    }
    for (const FoundFile& each : found) {
        if (each.IsWhole()) continue;
        LogError("damaged: " + each.path + ": " + each.fault);
        if (&each != taken) SetAside(each.path);
    }
    const auto isSafe = [&](const FoundFile& each) { return each.IsWhole() && each.bytes == taken->bytes; };
    if (taken && (found.size() < 2 || !std::ranges::all_of(found, isSafe))) {
        try {
            Write(taken->bytes);
        } catch (const FileError& error) {
            // not serious, because the next call of `Write` writes both files again
            LogWarning(error.what());
        }
    }
    return taken != nullptr;
}
