#pragma once

#include <string>
#include <string_view>

/// Lower-case hexadecimal.
std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
/// The hash of a file's content, read piece by piece; throws FileError when it cannot be read.
std::string Md5OfFile(const std::string& path);
std::string Sha1OfFile(const std::string& path);

std::string ToBase64(std::string_view bytes);
/// Throws std::invalid_argument for anything else than standard Base64.
std::string FromBase64(std::string_view text);

/// DES in CBC mode with PKCS#7 padding; key and vector have 8 bytes. Only for stored data that was always written so.
std::string EncryptDes(std::string_view bytes, std::string_view key, std::string_view vector);
/// Throws std::invalid_argument when the bytes were not enciphered with this key.
std::string DecryptDes(std::string_view bytes, std::string_view key, std::string_view vector);
