/*
 * Wraps libzip so that failures arrive as `ZipError` instead of error codes. A reader collects the
 * file names once, while it is constructed, and `Read` then unpacks one entry at a time within a
 * size limit. A writer only gathers entries: libzip reads their content and writes the archive in
 * `Finish`, so every source must stay valid until then. If `Finish` isn't called, the destructor
 * discards the archive.
 */
#include "engine/base/zip.h"

#include <zip.h>

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/base/files.h"

namespace {

std::string Text(zip_error_t& error) {
    // The message belongs to the error object, so it is copied before `zip_error_fini` frees it.
    std::string text = zip_error_strerror(&error);
    zip_error_fini(&error);
    return text;
}

zip* Checked(zip* archive, const std::string& path, int code) {
    if (archive) return archive;
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    throw ZipError(path + ": " + Text(error));
}

}  // namespace

// The shared pointer owns the archive before the loop starts, so it is still released if an entry
// is refused and the constructor throws.
ZipReader::ZipReader(zip* opened, std::string path) : path(std::move(path)), archive(opened, zip_discard) {
    const zip_int64_t count = zip_get_num_entries(opened, 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(opened, static_cast<zip_uint64_t>(i), 0);
        // Entries that end in a slash are folders. They are left out, like nameless ones.
        if (!name || *name == '\0' || name[std::strlen(name) - 1] == '/') continue;
        if (!StaysInside(name)) throw ZipError(this->path + ": an entry leads out of its folder: " + name);
        names.emplace_back(name);
    }
}

ZipReader::ZipReader(const std::string& path)
    : ZipReader(
          [&] {
              int code = 0;
              zip* archive = zip_open(path.c_str(), ZIP_RDONLY, &code);
              return Checked(archive, path, code);
          }(),
          path) {}

ZipReader ZipReader::FromMemory(std::string bytes, std::string name) {
    // libzip doesn't copy these bytes. Shared ownership keeps their address the same when the
    // reader is copied or moved.
    auto memory = std::make_shared<const std::string>(std::move(bytes));
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(memory->data(), memory->size(), 0, &error);
    zip* archive = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!archive) {
        if (source) zip_source_free(source);
        throw ZipError(name + ": " + Text(error));
    }
    ZipReader reader(archive, std::move(name));
    reader.memory = std::move(memory);
    return reader;
}

std::string ZipReader::Read(const std::string& name, std::size_t largest) const {
    const auto fail = [&](const char* reason) { throw ZipError(path + ": " + name + ": " + reason); };
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen(archive.get(), name.c_str(), 0), zip_fclose);
    if (!file) fail(zip_strerror(archive.get()));
    largest = std::min(largest, kLargestFile);
    zip_stat_t stated;
    if (zip_stat(archive.get(), name.c_str(), 0, &stated) != 0) fail(zip_strerror(archive.get()));
    if (stated.size > largest) fail("larger than it may be");
    largest = stated.size;

    std::string bytes;
    std::size_t size = 0;
    // Read until nothing is left, because the stated size may be wrong. A file that turns out to be larger is refused.
    while (true) {
        // The buffer may grow to one byte more than the stated size, to notice a larger file. With
        // 20000 stated bytes it has 16384 bytes, then 20001. Once 20000 are read, one byte is
        // still free, so a count of 0 means the end of the file and not a full buffer.
        bytes.resize(std::min(std::max<std::size_t>(size * 2, 1 << 14), largest + 1));
        const zip_int64_t count = zip_fread(file.get(), bytes.data() + size, bytes.size() - size);
        if (count < 0) fail(zip_file_strerror(file.get()));
        if (count == 0) break;
        size += static_cast<std::size_t>(count);
        if (size > largest) fail("larger than it may be");
    }
    bytes.resize(size);
    return bytes;
}

ZipWriter::ZipWriter(const std::string& path) : path(path), archive(nullptr, zip_discard) {
    int code = 0;
    zip* opened = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
    archive.reset(Checked(opened, path, code));
}

void ZipWriter::AddSource(const std::string& name, zip_source* source) {
    const zip_int64_t index =
        source ? zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_OVERWRITE | ZIP_FL_ENC_UTF_8) : -1;
    if (index >= 0) {
        // A fixed time, so that the same content always makes the same archive.
        zip_file_set_mtime(archive.get(), static_cast<zip_uint64_t>(index), 0, 0);
        return;
    }
    // The archive takes over a source only if adding it succeeds.
    if (source) zip_source_free(source);
    throw ZipError(path + ": " + name + ": " + zip_strerror(archive.get()));
}

void ZipWriter::Add(const std::string& name, std::string_view bytes) {
    // A deque doesn't move its elements when it grows, so pointers that libzip already has stay
    // valid.
    kept.emplace_back(bytes);  // keeps the bytes until `Finish`, which reads them
    AddSource(name, zip_source_buffer(archive.get(), kept.back().data(), bytes.size(), 0));
}

void ZipWriter::AddFile(const std::string& name, const std::string& file) {
    AddSource(name, zip_source_file(archive.get(), file.c_str(), 0, -1));
}

void ZipWriter::Finish() {
    // After a failure `archive` still owns the handle, and its deleter discards it.
    if (zip_close(archive.get()) != 0) throw ZipError(path + ": " + zip_strerror(archive.get()));
    static_cast<void>(archive.release());  // `zip_close` has already freed the archive
}
