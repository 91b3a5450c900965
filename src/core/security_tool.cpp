/*
 * Turns text into DES-encrypted Base64 and back; decryption undoes the two steps in reverse order,
 * with the same key and vector.
 */
#include "core/security_tool.h"

#include "core/build_settings.h"
#include "engine/base/hash.h"

// DES needs a key and an initialization vector of 8 bytes each.
static_assert(BuildSettings::preferencesKey.size() == 8 && BuildSettings::preferencesVector.size() == 8);

std::string SecurityTool::EncryptString(std::string_view stringToEncrypt) {
    return ToBase64(EncryptDes(stringToEncrypt, BuildSettings::preferencesKey, BuildSettings::preferencesVector));
}

std::string SecurityTool::DecryptString(std::string_view stringToDecrypt) {
    return DecryptDes(FromBase64(stringToDecrypt), BuildSettings::preferencesKey, BuildSettings::preferencesVector);
}
