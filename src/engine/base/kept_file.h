#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>

/// A file with data that cannot be replaced, such as a guest's password or a garden. It is saved twice, the second time
/// with ".copy" after its name, and one intact file is enough. The last line is a checksum: delete that line if you
/// edit the file by hand.
class KeptFile {
public:
    /// What happens to the checksum when an older version of the program, which knows no checksums, reads and saves the
    /// file. In JSON, the checksum is lost. In a protobuf message, it is kept as an unknown field, although it no
    /// longer matches the content.
    enum class OldSum { IsLost, IsKept };

    explicit KeptFile(std::string file, OldSum oldSum = OldSum::IsLost) : path(std::move(file)), oldSum(oldSum) {}

    /// Replaces the file, then its copy, so that one of them is always intact. Neither keeps data that was deleted on
    /// purpose. Throws FileError; the caller should then try again. Not waiting for the disk is faster, but then a
    /// power cut may damage both files.
    void Write(std::string_view bytes, bool waitsForDisk = true) const;

    /// Passes the content of the file to `take`. If the file is missing or damaged, or `take` throws, passes the copy.
    /// Returns false if neither was taken. Damaged files are kept under a name that ends in ".damaged".
    bool Read(const std::function<void(const std::string&)>& take) const;

private:
    const std::string path;
    const OldSum oldSum;
};
