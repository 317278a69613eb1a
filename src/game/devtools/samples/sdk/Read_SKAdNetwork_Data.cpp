#include "game/devtools/samples/sdk/Read_SKAdNetwork_Data.h"

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/web/WebRequest.h"
#include "game/kit/periphery/ServiceAccount.h"

namespace game::samples {

void Read_SKAdNetwork_Data::Read() {
    Init({*this, [this] { text->text = raw_Data; }});
}

engine::Task<> Read_SKAdNetwork_Data::Init(engine::Delegate<void()> callback) {
    const bool hasKey = !engine::TheSettings().Text("service_account.key_file").empty();
    const std::optional<std::string> token = co_await FetchAccessToken(hasKey ? GetJWTForGoogleCloud() : "");
    if (!token) co_return;
    engine::Log("The sheet's server has answered");

    const engine::WebRequestRef sheet = engine::WebRequest::Get(engine::TheSettings().Text("ads.ids_sheet_url"));
    sheet->SetHeader("Authorization", "Bearer " + *token);
    co_await sheet->Send();
    if (!sheet->Succeeded()) co_return engine::LogError(sheet->Error());
    Take(sheet->Text());
    if (callback) callback();
}

// An empty range comes without "values".
void Read_SKAdNetwork_Data::Take(const std::string& answer) {
    const engine::Json rows = engine::Json::parse(answer).value("values", engine::Json::array());
    raw_Data.clear();
    listSkADNetwork.clear();
    if (rows.empty()) engine::Log("No data found.");
    for (const engine::Json& row : rows) {
        for (const engine::Json& cell : row) {
            listSkADNetwork.push_back(engine::Trim(cell.is_string() ? cell.get<std::string>() : cell.dump()) + "\t");
            raw_Data += listSkADNetwork.back();
        }
        raw_Data += "\n";
    }
}

std::vector<std::string> Read_SKAdNetwork_Data::GetSKAdNetworkFromString(std::string_view data) {
    std::vector<std::string> ids;
    const std::size_t marker = data.rfind("PLIST_NETWORK_IDS");
    if (marker == data.npos || marker == 0) return ids;
    const std::size_t begin = data.find('{', marker);
    if (begin == data.npos) return ids;
    const std::size_t end = std::min(data.find(";\n", begin), data.find(";\r\n", begin));
    const engine::Json networks = engine::Json::parse(data.substr(begin, end - begin));
    for (const engine::Json& network : networks) {
        for (const engine::Json& child : network) {
            for (const engine::Json& id : child.is_structured() ? child : engine::Json::array({child})) {
                if (std::ranges::find(ids, id.get<std::string>()) == ids.end()) ids.push_back(id.get<std::string>());
            }
        }
    }
    return ids;
}

}  // namespace game::samples
