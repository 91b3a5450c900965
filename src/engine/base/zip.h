#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct zip;

/// Thrown if an archive cannot be read or written. The message names the archive and the reason.
class ZipError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Reads a ZIP archive, which may come from an untrusted source: opening it throws if an entry's path, such as
/// "../file", leads out of the archive.
class ZipReader {
public:
    explicit ZipReader(const std::string& path);
    static ZipReader FromMemory(std::string bytes, std::string name);

    const std::vector<std::string>& Names() const { return names; }  ///< all files, in the order of the archive
    /// Throws ZipError if the file is missing, damaged or larger than `largest` bytes.
    std::string Read(const std::string& name, std::size_t largest = kLargestFile) const;

private:
    /// All files of the game are far smaller. A larger one would be an attempt to fill up the memory.
    static constexpr std::size_t kLargestFile = 256u << 20;

    ZipReader(zip* archive, std::string path);
    std::string path;
    std::shared_ptr<const std::string> memory;
    std::shared_ptr<zip> archive;
    std::vector<std::string> names;
};

/// Builds an archive. The file appears when `Finish` is called.
class ZipWriter {
public:
    explicit ZipWriter(const std::string& path);
    void Add(const std::string& name, std::string_view bytes);
    void AddFile(const std::string& name, const std::string& path);
    void Finish();

private:
    void AddSource(const std::string& name, struct zip_source* source);
    std::string path;
    std::deque<std::string> kept;
    std::unique_ptr<zip, void (*)(zip*)> archive;
};
