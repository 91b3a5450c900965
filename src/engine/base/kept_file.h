#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>

/// A file for data that must not be lost, such as a guest's password. A copy is saved beside it, with ".copy" after its
/// name, and is used if the file is damaged. The last line is a checksum: delete that line if you edit the file by
/// hand.
class KeptFile {
public:
    /// What happens to the checksum when an older version of the program, which does not know about checksums, saves
    /// the file. JSON files lose the checksum. Protobuf files keep the old one, which is wrong by then.
    enum class OldSum { IsLost, IsKept };

    explicit KeptFile(std::string file, OldSum oldSum = OldSum::IsLost) : path(std::move(file)), oldSum(oldSum) {}

    /// Replaces the file, then its copy, so that one of them is always intact. Throws a std::system_error if that
    /// fails; the caller should then try again. Without `waitsForDisk` this is faster, but a power cut may damage both
    /// files.
    void Write(std::string_view bytes, bool waitsForDisk = true) const;

    /// Passes the content of the file to `take`, which must throw if the content is invalid. If the file is missing,
    /// damaged or rejected, tries the copy. Damaged content is tried last. Returns false if `take` accepted nothing.
    /// Unusable files are not deleted, but get ".damaged" after their names.
    bool Read(const std::function<void(const std::string&)>& take) const;

private:
    const std::string path;
    const OldSum oldSum;
};
