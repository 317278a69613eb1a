#pragma once
#include "engine/base/Prelude.h"

namespace game {

// How the game writes texts that are not meant to be read or changed by hand: AES-128-CBC in Base64. The first 16 bytes
// of the key count, and are the initialisation vector, too. It keeps honest people honest; it is no safe.
struct Encryption {
    static std::string Encrypt(std::string_view plain, std::string_view key);
    // Nothing when the text was not written by Encrypt with this key.
    static std::optional<std::string> TryDecrypt(std::string_view encrypted, std::string_view key);
    // A text that was not written by Encrypt comes back as it is, with a warning in the log.
    static std::string Decrypt(std::string_view encrypted, std::string_view key);

    static std::string EncryptNetworkMessage(std::string_view plain, std::string_view key) {
        return Encrypt(plain, key);
    }
    static std::string DecryptNetworkMessage(std::string_view encrypted,
                                             std::string_view key);  // empty, with an error in the log, when it fails

    static std::string ToBase64(std::string_view bytes);
    static std::optional<std::string> FromBase64(std::string_view text);

    static std::string GetMD5Hash(std::string_view plain);  // 32 capital digits
    static std::string EncryptWithChecksum(std::string_view plain, std::string_view key);
    static std::optional<std::string> DecryptWithChecksum(std::string_view encrypted, std::string_view key);
};

}  // namespace game
