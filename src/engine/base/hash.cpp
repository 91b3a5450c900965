/*
 * Computes MD5 and SHA-1 hashes, converts bytes to and from Base64, and encrypts or decrypts with
 * DES, mostly through OpenSSL. The hash functions only choose the algorithm: HashText and HashFile
 * feed a Digest and take its result as text. Both DES functions go through Des and differ only in
 * its last argument.
 */
#include "engine/base/hash.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <fstream>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/files.h"

namespace {

/// Turns off OpenSSL's clean-up at exit, because other threads may still be using OpenSSL then.
[[maybe_unused]] const int staysUp = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

// One hash in progress: construct it, call Add for each piece, then call Hex once, because
// EVP_DigestFinal_ex ends the calculation. If the constructor throws, the context is still freed,
// because the member that owns it already exists.
class Digest {
public:
    explicit Digest(const EVP_MD* kind) : context(EVP_MD_CTX_new(), EVP_MD_CTX_free) {
        if (EVP_DigestInit_ex(context.get(), kind, nullptr) != 1)
            throw std::runtime_error("this hash is not available");
    }
    void Add(std::string_view bytes) { EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()); }
    std::string Hex() {
        unsigned char bytes[EVP_MAX_MD_SIZE];
        unsigned length = 0;
        EVP_DigestFinal_ex(context.get(), bytes, &length);
        std::string text;
        for (unsigned i = 0; i < length; ++i) {
            text += "0123456789abcdef"[bytes[i] >> 4];
            text += "0123456789abcdef"[bytes[i] & 15];
        }
        return text;
    }

private:
    std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context;
};

std::string HashText(std::string_view bytes, const EVP_MD* kind) {
    Digest digest(kind);
    digest.Add(bytes);
    return digest.Hex();
}

std::string HashFile(const std::string& path, const EVP_MD* kind) {
    Digest digest(kind);
    std::ifstream file(path, std::ios::binary);
    if (!file) throw FileError("cannot read", path);
    std::vector<char> piece(1 << 16);
    while (file) {
        file.read(piece.data(), static_cast<std::streamsize>(piece.size()));
        // The last read may fill only part of the buffer, so gcount decides how much to add: a
        // file of 70,000 bytes is added as 65,536 and 4,464.
        digest.Add({piece.data(), static_cast<std::size_t>(file.gcount())});
    }
    // Reaching the end also puts the stream in a failed state, so bad() is needed to tell a read
    // error from the normal end.
    if (file.bad()) throw FileError("cannot read", path);
    return digest.Hex();
}

/// Encrypts or decrypts with triple DES, using the same key three times. This gives the same bytes as single DES, which
/// OpenSSL no longer offers by default.
std::string Des(std::string_view bytes, std::string_view key, std::string_view vector, int encrypt) {
    // OpenSSL gets only pointers to key and vector, without sizes, and would read past the end of
    // shorter ones.
    if (key.size() != 8 || vector.size() != 8) throw std::invalid_argument("key and vector must have 8 bytes");
    std::string tripleKey;
    for (int i = 0; i < 3; ++i) tripleKey += key;
    const auto raw = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 8 bytes, so 16 spare bytes are enough; the resize at the end removes the
    // unused ones.
    std::string out(bytes.size() + 16, '\0');
    auto* to = reinterpret_cast<unsigned char*>(out.data());
    int length = 0, rest = 0;
    const bool good =
        EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, raw(tripleKey), raw(vector), encrypt) == 1 &&
        EVP_CipherUpdate(context.get(), to, &length, raw(bytes), static_cast<int>(bytes.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), to + length, &rest) == 1;
    if (!good) throw std::invalid_argument("the bytes were not enciphered with this key");
    out.resize(static_cast<std::size_t>(length) + static_cast<std::size_t>(rest));
    return out;
}

}  // namespace

std::string Md5(std::string_view bytes) {
    return HashText(bytes, EVP_md5());
}
std::string Sha1(std::string_view bytes) {
    return HashText(bytes, EVP_sha1());
}
std::string Md5OfFile(const std::string& path) {
    return HashFile(path, EVP_md5());
}
std::string Sha1OfFile(const std::string& path) {
    return HashFile(path, EVP_sha1());
}

std::string ToBase64(std::string_view bytes) {
    // Each begun group of 3 bytes takes 4 letters, and EVP_EncodeBlock adds a zero byte, so 4
    // bytes need 8 + 1. The returned length doesn't count the zero byte, so the resize below drops
    // it.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    const int length =
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                        reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
    text.resize(static_cast<std::size_t>(length));
    return text;
}

std::string FromBase64(std::string_view text) {
    static constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    // If nothing but "=" is found, find_last_not_of returns npos, and npos + 1 wraps to 0, so no
    // letters remain.
    const auto letters = text.substr(0, text.find_last_not_of('=') + 1);
    const std::size_t padding = text.size() - letters.size();
    if (text.size() % 4 != 0 || padding > 2 || letters.find_first_not_of(kLetters) != letters.npos) {
        throw std::invalid_argument("not a Base64 text");
    }
    std::string bytes;
    unsigned bits = 0;
    int count = 0;
    for (const char letter : letters) {
        bits = bits << 6 | static_cast<unsigned>(kLetters.find(letter));
        count += 6;
        // Takes the oldest 8 of the unread bits; the cast drops older bits above them. For "QUI=",
        // the values 16 and 20 give 1044 with 12 bits, and 1044 >> 4 is 65, "A". With the next
        // value, 8, the remaining 4 bits become 10 and give "B". The last 2 bits are dropped.
        if (count >= 8) bytes += static_cast<char>(bits >> (count -= 8));
    }
    return bytes;
}

std::string EncryptDes(std::string_view bytes, std::string_view key, std::string_view vector) {
    return Des(bytes, key, vector, 1);
}
std::string DecryptDes(std::string_view bytes, std::string_view key, std::string_view vector) {
    return Des(bytes, key, vector, 0);
}
