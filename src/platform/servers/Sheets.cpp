// What testers share: spreadsheets, by a script that lists and serves the sheets of one, by a link, and by their values
// for service accounts; and a chat.
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/host/Journal.h"
#include "platform/servers/Routes.h"

namespace platform::servers {
namespace {

constexpr std::string_view kTable = "text/tab-separated-values", kToken = "sample-token";

std::string File(const std::string& name) {
    std::optional<std::string> text = engine::TheResources().Read(name);
    return text ? std::move(*text) : throw BadRequest("there is no " + name);
}

// All texts of the game, marked, so that testers see which ones a screen writes by itself.
std::string MarkedTexts() {
    std::string table = "KEY,English\n";
    for (const std::string& file : engine::TheResources().Files("texts/en")) {
        const Json texts = Json::parse(File(file));
        for (const auto& [key, text] : texts.items()) {
            table += key + ",\"[" + engine::Replace(text.get<std::string>(), "\"", "\"\"") + "]\"\n";
        }
    }
    return table;
}

struct Sheet {
    const char* title;
    std::string (*text)();
};
constexpr Sheet kSheets[] = {
    {"moonrise_songdata", [] { return File("test_song_list.tsv"); }},
    {"moonrise_songpack", [] { return File("albums.tsv"); }},
    {"harbour_songdata", [] { return File("tutorial_songdata.tsv"); }},
    {"marked_localize", &MarkedTexts},
};

Answer TestSheets(const Request& request) {
    const std::string title = request.Query("s", "");
    if (title.empty()) {
        Json titles = Json::array();
        for (const Sheet& sheet : kSheets) titles.push_back(sheet.title);
        return Answer::Of(titles);
    }
    const auto* found = std::ranges::find(kSheets, title, &Sheet::title);
    if (found == std::end(kSheets)) throw BadRequest("there is no sheet " + title);
    return Answer::Text(found->text(), std::string(kTable));
}

Answer SharedTable(const Request& request) {
    if (request.Query("format") != "tsv") throw BadRequest("only tsv");
    return Answer::Text(File("test_song_list.tsv"), std::string(kTable));
}

Answer Token(const Request& request) {
    request.Form("assertion");
    return Answer::Of({{"access_token", kToken}});
}
Answer AdNetworks(const Request& request) {
    if (request.Header("Authorization") != "Bearer " + std::string(kToken)) return Answer::Of(Json::object(), 401);
    return Answer::Of(
        {{"values", {{"moth4lamp7.skadnetwork"}, {" tide2foam9.skadnetwork "}, {"reef6gull1.skadnetwork"}}}});
}

// The testers' chat.
Answer TakeMessage(const Request& request) {
    engine::TheJournal().Note("server", "chat " + request.BodyJson().at("text").get<std::string>());
    return Answer::Text("ok", "text/plain");
}

AT_LOAD(AddRoute("GET", "/test-sheets", &TestSheets) &&
        AddRoute("GET", "/spreadsheets/test-songs/export", &SharedTable) && AddRoute("POST", "/token", &Token) &&
        AddRoute("GET", "/v4/spreadsheets/*", &AdNetworks) && AddRoute("POST", "/services/*", &TakeMessage));

}  // namespace
}  // namespace platform::servers
