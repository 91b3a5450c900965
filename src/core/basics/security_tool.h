#pragma once

#include <string>
#include <string_view>

/// Enciphers the stored preferences. Equal texts give equal results, so that an entry is found by its enciphered name.
class SecurityTool {
public:
    /// The encrypted text, as Base64.
    static std::string EncryptString(std::string_view stringToEncrypt);
    /// Throws std::invalid_argument for a text that was not enciphered with this build's key.
    static std::string DecryptString(std::string_view stringToDecrypt);
};
