#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Reads enciphered charts: AES-256-CBC, its key made from a text and a salt that are settings (charts.key,
// charts.salt). Throws when there is no key, or the file is no such chart.
struct CryptoHelper {
    static std::string DeCryptMidiFile(std::string_view bytesToBeDecrypted);
    static std::string AES_Decrypt(std::string_view bytesToBeDecrypted, std::string_view passwordBytes);
    // AES-128-CBC by a key of 16 letters, which is the initialisation vector, too.
    static std::string DecryptWithKey(std::string_view bytesToBeDecrypted, std::string_view key);
};

}  // namespace game
