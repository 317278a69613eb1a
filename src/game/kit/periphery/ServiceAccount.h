#pragma once
// How a program without a user gets at private spreadsheets: it signs an assertion and is given a token for it. Its
// settings begin with "service_account.".
#include "engine/base/types/Type.h"

namespace game {

// What the assertion claims.
struct Payload_Main {
    std::string iss, scope, aud;
    int iat = 0, exp = 0;  // seconds since 1970
    DESCRIBED(Payload_Main, iss, scope, aud, iat, exp)
};
struct Response_Main {
    std::string id_token, access_token;
    DESCRIBED(Response_Main, id_token, access_token)
};

// The signed assertion; a credential. Throws without a key (service_account.key_file).
std::string GetJWTForGoogleCloud();

}  // namespace game
