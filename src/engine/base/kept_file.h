#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>

/// A file that nothing can replace, such as a guest's password or a garden. It lies there twice, the second time with
/// ".copy" behind its name, and either is enough. Its last line is a checksum; who changes it by hand leaves that out.
class KeptFile {
public:
    /// What a version of the program that knows no checksums does with the one that it finds: JSON loses it, while a
    /// protobuf message keeps it as an unknown field, behind contents to which it does not belong any more.
    enum class OldSum { IsLost, IsKept };

    explicit KeptFile(std::string file, OldSum oldSum = OldSum::IsLost) : path(std::move(file)), oldSum(oldSum) {}

    /// Replaces one after the other, so that whatever happens meanwhile leaves a good one, and that what was deleted
    /// on purpose is in neither. Throws FileError; then write again. Without waiting for the disk it is faster, but a
    /// power cut may damage both.
    void Write(std::string_view bytes, bool waitsForDisk = true) const;

    /// Hands over the file or, where that is missing or damaged, its copy, until one is taken without an exception.
    /// False if none is. A damaged one is set aside, with ".damaged" behind its name.
    bool Read(const std::function<void(const std::string&)>& take) const;

private:
    const std::string path;
    const OldSum oldSum;
};
