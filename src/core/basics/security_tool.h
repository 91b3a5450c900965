#pragma once

#include <string>
#include <string_view>

/// Encrypts the saved preferences. Equal texts must give equal results, because entries are found by their encrypted
/// names.
class SecurityTool {
public:
    /// Returns the encrypted text as Base64.
    static std::string EncryptString(std::string_view stringToEncrypt);
    /// Throws std::invalid_argument for nearly every text that was not encrypted with this build's key.
    static std::string DecryptString(std::string_view stringToDecrypt);
};
