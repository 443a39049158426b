#include "base/digest.h"

#include <zlib.h>

#include <cstring>

#ifdef _WIN32
#include <windows.h>
// after windows.h
#include <bcrypt.h>
#else
#include <openssl/evp.h>
#endif

static std::string hexadecimal(ByteView bytes) {
    std::string text;
    for (const uint8_t byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

#ifdef _WIN32
static std::string digest(const wchar_t *kind, size_t length, ByteView bytes) {
    BCRYPT_ALG_HANDLE algorithm = nullptr;
    if (BCryptOpenAlgorithmProvider(&algorithm, kind, nullptr, 0) != 0) return "";
    BCRYPT_HASH_HANDLE hash = nullptr;
    bool done = BCryptCreateHash(algorithm, &hash, nullptr, 0, nullptr, 0, 0) == 0;
    for (size_t at = 0; done && at < bytes.size();) {  // one call takes less than 4 GB
        const size_t part = std::min<size_t>(bytes.size() - at, 1u << 30);
        done = BCryptHashData(hash, const_cast<PUCHAR>(&bytes[at]), ULONG(part), 0) == 0;
        at += part;
    }
    Bytes value(length);
    done = done && BCryptFinishHash(hash, value.data(), ULONG(length), 0) == 0;
    if (hash) BCryptDestroyHash(hash);
    BCryptCloseAlgorithmProvider(algorithm, 0);
    return done ? hexadecimal(value) : "";
}

std::string sha1(ByteView bytes) { return digest(BCRYPT_SHA1_ALGORITHM, 20, bytes); }
std::string sha256(ByteView bytes) { return digest(BCRYPT_SHA256_ALGORITHM, 32, bytes); }
#else
static std::string digest(const EVP_MD *kind, ByteView bytes) {
    unsigned char value[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), value, &length, kind, nullptr) != 1) return "";
    return hexadecimal({value, length});
}

std::string sha1(ByteView bytes) { return digest(EVP_sha1(), bytes); }
std::string sha256(ByteView bytes) { return digest(EVP_sha256(), bytes); }
#endif

uint32_t crc32_of(ByteView bytes, uint32_t before) {
    // zlib takes a null pointer as a question for the first value.
    return bytes.empty() ? before : uint32_t(crc32_z(before, bytes.data(), bytes.size()));
}

// Eight bytes a step. Multiplying spreads a bit only upwards, so the upper half is folded back each time.
uint64_t hash64(ByteView bytes) {
    uint64_t hash = 0;
    const auto mix = [&](uint64_t word) {
        hash = (hash ^ word) * 0x9E3779B97F4A7C15u;
        hash ^= hash >> 32;
    };
    mix(bytes.size());
    size_t at = 0;
    for (uint64_t word; at + sizeof word <= bytes.size(); at += sizeof word) {
        std::memcpy(&word, bytes.data() + at, sizeof word);
        mix(word);
    }
    uint64_t rest = 0;
    for (; at < bytes.size(); ++at) rest = rest << 8 | bytes[at];
    mix(rest);
    return hash;
}

static const char BASE64_DIGITS[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string base64(ByteView bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k) group = group << 8 | (k < count ? bytes[i + k] : 0);
        for (size_t k = 0; k < 4; ++k) text += k <= count ? BASE64_DIGITS[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

// Line breaks and blanks between the digits are passed over; the padding must be right.
std::optional<Bytes> from_base64(std::string_view text) {
    Bytes bytes;
    uint32_t group = 0;
    size_t digits = 0, padding = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\n' || c == '\r' || c == '\t') continue;
        if (c == '=') {
            ++padding;
            continue;
        }
        const size_t value = std::string_view(BASE64_DIGITS, 64).find(c);
        if (value == std::string_view::npos || padding > 0) return std::nullopt;
        group = group << 6 | uint32_t(value);
        if (++digits % 4 == 0)
            for (const int shift : {16, 8, 0}) bytes.push_back(uint8_t(group >> shift));
    }
    if ((digits + padding) % 4 != 0 || padding > 2) return std::nullopt;
    if (padding == 2) bytes.push_back(uint8_t(group >> 4));
    if (padding == 1) {
        bytes.push_back(uint8_t(group >> 10));
        bytes.push_back(uint8_t(group >> 2));
    }
    return bytes;
}
