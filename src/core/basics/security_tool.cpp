/*
 * Chains DES and Base64, in opposite orders for the two directions, with the key and IV from the
 * build settings.
 */
#include "core/basics/security_tool.h"

#include "core/build_settings.h"
#include "engine/base/hash.h"

// A key or IV of another length stops the build.
static_assert(BuildSettings::DES_KEY.size() == 8 && BuildSettings::DES_IV.size() == 8);

std::string SecurityTool::EncryptString(std::string_view stringToEncrypt) {
    return ToBase64(EncryptDes(stringToEncrypt, BuildSettings::DES_KEY, BuildSettings::DES_IV));
}

std::string SecurityTool::DecryptString(std::string_view stringToDecrypt) {
    return DecryptDes(FromBase64(stringToDecrypt), BuildSettings::DES_KEY, BuildSettings::DES_IV);
}
