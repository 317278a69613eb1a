#pragma once
#include "engine/web/WebRequest.h"

namespace game::vellotap {

// Reads a private spreadsheet as a service account, whose settings begin with "service_account.". Unused in the game.
struct DownloadService {
    // The cells as text between commas, a row a line. Empty when there are none; a token that is refused fails the
    // task.
    static engine::Task<std::string> DownloadGoogleSheet(std::string sheetURL);
    // The answer; when the request fails an empty text, and an error in the log.
    static engine::Task<std::string> HttpGet(std::string url, engine::WebHeaders headers);
};

}  // namespace game::vellotap
