#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Signs JSON Web Tokens with RS256. Tokens are credentials: keep them out of the log.
struct JsonWebToken {
    // `p12Data` is a PKCS#12 file, whose password is the setting service_account.password. Throws when it has no key.
    static std::string Create(std::string_view payloadJson, std::string_view p12Data);
    static std::string Base64UrlEncode(std::string_view input);
    static std::string Base64UrlDecode(std::string_view input);  // throws for what is none
};

}  // namespace game
