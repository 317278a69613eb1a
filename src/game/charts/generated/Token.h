#pragma once
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string_view>
#include <vector>

namespace game::chartwright {

struct NoteDecryptionException : std::runtime_error {
    NoteDecryptionException() : runtime_error("Unable to decrypt file") {}
};

// Opens an enciphered and signed token (version 0x80: AES-128 in CBC mode, HMAC-SHA256) with a key of 32 bytes. Both
// are URL-safe Base64. Tokens never expire. Throws NoteDecryptionException for whatever is wrong.
std::vector<std::uint8_t> DecryptToken(std::string_view token, std::string_view key);

}  // namespace game::chartwright
