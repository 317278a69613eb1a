#pragma once
// How a program without a user gets at private spreadsheets: it signs an assertion and is given a token for it. Both
// are credentials: keep them out of the log. The settings begin with "service_account.": key_file, password, mail,
// scope and token_url.
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace game {

// What the assertion claims.
struct Payload_Main {
    std::string iss, scope, aud;
    std::int64_t iat = 0, exp = 0;  // seconds since 1970
    DESCRIBED(Payload_Main, iss, scope, aud, iat, exp)
};
struct Response_Main {
    std::string id_token, access_token;
    DESCRIBED(Response_Main, id_token, access_token)
};

std::string GetJWTForGoogleCloud();  // the signed assertion; throws without a key
// Exchanges an assertion for an access token. When the request fails there is none, and an error in the log.
engine::Task<std::optional<std::string>> FetchAccessToken(std::string assertion);

// A sample that reads the spreadsheet "service_account.sheet_id" at "service_account.sheets_url" when it starts, and
// logs the values.
class ServiceAccountExample : public engine::Component {
public:
    DESCRIBED(ServiceAccountExample)

private:
    void OnFirstFrame() override { ReadSheet(); }
    engine::Task<> ReadSheet();
};

}  // namespace game
