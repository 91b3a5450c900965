#pragma once

#include <string>
#include <string_view>

/// All hashes are returned in lower-case hexadecimal.
std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
/// Hashes a file piece by piece; throws FileError if it cannot be read.
std::string Md5OfFile(const std::string& path);
std::string Sha1OfFile(const std::string& path);

std::string ToBase64(std::string_view bytes);
/// Throws std::invalid_argument for anything but standard Base64.
std::string FromBase64(std::string_view text);

/// Encrypts with DES in CBC mode and PKCS#7 padding; key and vector have 8 bytes. Use it only for stored data that
/// already has this format.
std::string EncryptDes(std::string_view bytes, std::string_view key, std::string_view vector);
/// Throws std::invalid_argument if the padding is wrong, as it nearly always is with a wrong key.
std::string DecryptDes(std::string_view bytes, std::string_view key, std::string_view vector);
