#include "game/safemode/vellotap/services/web/DownloadService.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "game/kit/periphery/ServiceAccount.h"

namespace game::vellotap {
namespace {

std::string Cell(const engine::Json& value) {
    const std::string text = value.is_string() ? value.get<std::string>() : value.dump();
    if (text.find('"') != std::string::npos) return '"' + engine::Replace(text, "\"", "\"\"") + '"';
    return text.find(',') != std::string::npos ? '"' + text + '"' : text;
}

}  // namespace

engine::Task<std::string> DownloadService::DownloadGoogleSheet(std::string sheetURL) {
    engine::Log("DownloadGoogleSheet: " + sheetURL);
    const std::optional<std::string> token = co_await FetchAccessToken(GetJWTForGoogleCloud());
    if (!token || token->empty()) throw std::runtime_error("The spreadsheet's server gave no token.");

    const std::string answer = co_await HttpGet(sheetURL, {{"Authorization", "Bearer " + *token}});
    if (answer.empty()) {
        engine::LogError("[Message Error] Sheet data is null or empty");
        co_return "";
    }
    const engine::Json sheet = engine::Json::parse(answer);
    if (!sheet.contains("values") || sheet["values"].empty()) {
        engine::Log("No data found.");
        co_return "";
    }
    std::string table;
    for (const engine::Json& row : sheet["values"]) {
        for (const engine::Json& cell : row) table += Cell(cell) + ",";
        table += "\n";
    }
    co_return table;
}

engine::Task<std::string> DownloadService::HttpGet(std::string url, engine::WebHeaders headers) {
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    for (auto& [name, value] : headers) request->SetHeader(name, value);
    co_await request->Send();
    if (request->Succeeded()) co_return request->Text();
    engine::LogError(request->Error() + "---->" + url);
    co_return "";
}

}  // namespace game::vellotap
