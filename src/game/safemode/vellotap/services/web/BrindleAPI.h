#pragma once
#include "engine/base/json/Json.h"
#include "engine/web/WebRequest.h"

namespace game::vellotap {

struct APIResult {
    int code = 0;
    std::string message;
    std::shared_ptr<engine::Json> data;  // absent when there is none
};

// Calls of a server whose answers are {"code": 0, "data": ...}. An answer that is no JSON fails the task.
// Unused in the game.
struct BrindleAPI {
    // Code -1: there was no answer; the message says why.
    static engine::Task<APIResult> Get(std::string url, std::string param);
    static engine::Task<APIResult> Post(std::string url, engine::WebHeaders param);
    static engine::Task<std::optional<std::string>> GetFile(std::string url, std::string param);
    static engine::Task<std::optional<std::string>> GetText(std::string url, std::string param) {
        return GetFile(std::move(url), std::move(param));
    }
};

// Accepts the one server whose public key is known: the setting vellotap.server_key, in capital hexadecimal digits.
struct AcceptAllCertificatesSignedWithASpecificPublicKey {
    static bool ValidateCertificate(std::string_view certificateData);
};

}  // namespace game::vellotap
