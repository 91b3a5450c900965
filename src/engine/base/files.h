#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

// Whole files, and the folders that the game knows. Creating, renaming and deleting is std::filesystem's.

/// Names the file and the system's reason.
class FileError : public std::system_error {
public:
    /// Takes the reason from errno.
    FileError(std::string_view what, const std::string& path);
};

std::string ReadFile(const std::string& path);
/// Replaces the file in one step, so that a crash leaves the old or the new content. Makes missing folders.
void WriteFile(const std::string& path, std::string_view bytes);
/// Replaces the file so that even a power cut leaves the old or the new content. It waits for the disk.
void WriteFileThrough(const std::string& path, std::string_view bytes);
void AppendFile(const std::string& path, std::string_view bytes);
/// Paths of the files whose name fits the pattern ("*.dat", "?" is one character), sorted. A missing folder has none.
std::vector<std::string> ListFiles(const std::string& folder, std::string_view pattern = "*",
                                   bool withSubfolders = false);

/// The folders of a run, without a slash at the end. They are set before anything reads them.
struct Folders {
    /// Kept between runs: preferences, databases, downloaded packs. While it is empty, nothing is kept.
    static std::string persistent;
    /// Built-in resources, read-only.
    static std::string content;
    /// What the install package brought along, read-only.
    static std::string package;
};

/// True for a relative path that stays below its folder: no "..", no drive, no absolute path.
bool StaysInside(std::string_view relativePath);
