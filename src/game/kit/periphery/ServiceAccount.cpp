#include "game/kit/periphery/ServiceAccount.h"

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/kit/periphery/JsonWebToken.h"

namespace game {

std::string GetJWTForGoogleCloud() {
    constexpr int kLifeSeconds = 3600;
    const auto setting = [](const char* name) {
        return engine::TheSettings().Text("service_account." + std::string(name));
    };
    const int now = static_cast<int>(engine::DateTime::UtcNow().UnixSeconds());
    const Payload_Main payload{setting("mail"), setting("scope"), setting("token_url"), now, now + kLifeSeconds};
    return JsonWebToken::Create(engine::WriteJson(payload),
                                engine::TheResources().Read(setting("key_file")).value_or(""));
}

}  // namespace game
