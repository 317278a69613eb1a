#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace game {

// Signs JSON Web Tokens with RS256. Tokens are credentials: keep them out of the log.
struct JsonWebToken {
    // `p12Data` is a PKCS#12 file, whose password is the setting service_account.password. Throws when it has no key.
    static std::string Create(std::string_view payloadJson, std::string_view p12Data);
    static std::string Base64UrlEncode(std::string_view input);
    static std::string Base64UrlDecode(std::string_view input);  // throws for what is none
};

// A sample that reads a spreadsheet as a service account when it starts, and logs the values. Settings, each after
// "service_account.": key_file, password, mail, scope, token_url, sheets_url and sheet_id.
class ServiceAccountExample : public engine::Component {
public:
    DESCRIBED(ServiceAccountExample)

private:
    void OnFirstFrame() override { ReadSheet(); }
    engine::Task<> ReadSheet();
};

}  // namespace game
