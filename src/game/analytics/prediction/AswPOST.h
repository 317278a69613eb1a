#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"

namespace game {

// A request signature of the scheme "AWS4-HMAC-SHA256".
struct RequestSigner {
    std::string service, region, accessKey, secretKey;

    // The value of the header Authorization. `headers` are in lower case and sorted; "x-amz-date" is among them.
    std::string Authorization(std::string_view method, std::string_view path, std::string_view query,
                              const engine::OrderedMap<std::string, std::string>& headers, std::string_view body) const;
};

// Posts a document to the hosted prediction model. Its address and keys are the settings `prediction.*`.
struct AswPOST {
    // The model's answer. Nothing when the request fails, the document is empty or no address is set.
    static engine::Task<std::optional<std::string>> SendAmasonS3Request(std::string jsonData);
};

}  // namespace game
