#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

// Reads and writes whole files, and knows the game's folders. To create folders, rename or delete, use std::filesystem.

/// Thrown if a file cannot be read or written. The message names the file and the system's reason.
class FileError : public std::system_error {
public:
    /// Takes the reason from errno.
    FileError(std::string_view what, const std::string& path);
};

std::string ReadFile(const std::string& path);
/// Replaces the file in one step, so that a crash leaves either the old or the new content. Creates missing folders.
void WriteFile(const std::string& path, std::string_view bytes);
/// Like `WriteFile`, but safe against power cuts, too. Slower, because it waits for the disk.
void WriteFileThrough(const std::string& path, std::string_view bytes);
void AppendFile(const std::string& path, std::string_view bytes);
/// Returns the sorted paths of the files whose names match the pattern ("*.dat"; "?" stands for one character). Returns
/// none if the folder is missing.
std::vector<std::string> ListFiles(const std::string& folder, std::string_view pattern = "*",
                                   bool withSubfolders = false);

/// Throws if no file can be saved in the folder, or if its disk is almost full. Without this check, players would lose
/// their progress.
void CheckThatItCanSave(const std::string& folder);

/// Paths of the folders that the program uses, without a slash at the end. They are set at program start, before any
/// file is read.
struct Folders {
    /// Contains the data that is kept between runs: preferences, databases, downloaded packs. Some tests leave this
    /// path empty: the code must not save anything then.
    static std::string persistent;
    /// Built-in resources, read-only.
    static std::string content;
    /// Contains the asset packs that were shipped with the game, read-only. The same folder as `content`, except in
    /// some tests.
    static std::string package;
};

/// True for a relative path that stays below its folder: no "..", no drive, no absolute path.
bool StaysInside(std::string_view relativePath);
