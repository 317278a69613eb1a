/*
 * Checks web addresses, takes file names out of them and fetches JSON documents that are kept on
 * the device. A fetch looks in the data folder first and asks the web when nothing is kept there.
 * An empty file name, as FileNameOfUrl gives for an unfit one, makes it throw.
 */
#include "game/liveops/content/RemoteFiles.h"

#include <nlohmann/json.hpp>

#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/web/WebRequest.h"

namespace game {

bool IsWebAddress(std::string_view url) { return url.starts_with("https://") || url.starts_with("http://"); }

std::string FileNameOfUrl(std::string_view url) {
    url = url.substr(0, url.find_first_of("?#"));
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole text stays.
    url.remove_prefix(url.rfind('/') + 1);
    std::string name;
    for (std::size_t i = 0; i < url.size(); ++i) {
        const auto isHex = [&](std::size_t at) {
            return at < url.size() && std::isxdigit(static_cast<unsigned char>(url[at]));
        };
        const bool isEscape = url[i] == '%' && isHex(i + 1) && isHex(i + 2);
        name += isEscape ? static_cast<char>(std::stoi(std::string(url.substr(i + 1, 2)), nullptr, 16)) : url[i];
        if (isEscape) i += 2;
    }
    // Tested after decoding, so that an escaped slash is seen: ..%2Fa becomes ../a and gives an
    // empty name.
    const bool isPlain =
        !name.starts_with('.') && name.find_first_of(std::string_view("/\\\0", 3)) == std::string::npos;
    return isPlain ? name : "";
}

engine::Task<std::string> FetchDocumentOnce(std::string url, std::string folder, std::string file) {
    if (!IsWebAddress(url) || file.empty()) throw std::runtime_error("not the address of a document");
    const std::string path = engine::PathInside(folder, file);
    if (auto kept = engine::TheDataFolder().ReadOrSetAside(path)) co_return std::move(*kept);
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    co_await request->Send();
    if (!request->Succeeded()) throw std::runtime_error(request->Error());
    // What is kept is never asked for again, so a proxy's error page must not be.
    if (nlohmann::json::accept(request->Text(), true)) engine::TheDataFolder().Write(path, request->Text());
    // Text that is not JSON is still returned, just not kept.
    co_return request->Text();
}

}  // namespace game
