// The share server: answers a result or three rows of a ranking with the address of their picture.
#include <fmt/format.h>

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/host/Journal.h"
#include "engine/web/HostMap.h"
#include "platform/servers/Routes.h"
#include "platform/servers/ShareCard.h"

namespace platform::servers {
namespace {

// The game sends the mode of a challenge where others have their song.
std::string TitleOfShare(const Json& share) {
    if (!share.at("songName").is_string()) return "Noctavia";
    const std::string name = share.at("songName");
    if (share.value("typeScene", "") != "challengeResult") return name;
    static constexpr std::pair<std::string_view, const char*> kModes[] = {
        {"SONG_CHALLENGE", "Daily Challenge"},
        {"WEEKLY_CHALLENGE", "Weekly challenge"},
        {"CHALLENGE_BEGINNER", "Beginner challenge"},
        {"CHALLENGE_SKILLED", "Skilled challenge"},
        {"CHALLENGE_MASTER", "Master challenge"},
        {"LAVA_QUEST", "Lava Quest"},
        {"DAILY_QUEST", "Daily quest"},
        {"ONLINE", "Battle"},
    };
    const auto mode = std::ranges::find(kModes, name, &std::pair<std::string_view, const char*>::first);
    return mode == std::end(kModes) ? "Noctavia" : mode->second;
}

ShareCard CardOf(const Json& share) {
    using enum ShareCard::Kind;
    const bool isOfSong = share.at("songName").is_string(), isChallenge = share.at("typeScene") == "challengeResult";
    ShareCard card{isChallenge ? Challenge : isOfSong ? Song : Crowns, TitleOfShare(share), {}};
    for (const Json& row : share.at("rawDataUser")) {
        const int score = row.at("score"), crowns = row.at("totalCrown");
        const std::string name = row.at("name");
        const bool isOwn = row.at("me"), fillsUp = !isOwn && name == "..." && score == 0 && crowns == 0;
        if (fillsUp) continue;
        const bool isUnplayed = isOfSong && score == 0;
        card.rows.push_back(
            {row.at("rank"), name, isUnplayed ? "-" : engine::FormatNumber(isOfSong ? score : crowns, "N0"), isOwn});
    }
    std::ranges::stable_sort(card.rows, {}, &ShareCard::Row::rank);
    return card;
}

// It holds what the picture shows, and no ids, as it may be handed on.
std::string AddressOf(Json share) {
    for (Json& row : share.at("rawDataUser")) row.erase("fbId");
    return "https://api.noctavia.example/shareResult/card.png?of=" + engine::EscapeUrl(share.dump());
}

// A result by itself has no place among others.
Answer Share(const Request& request) {
    const Json share = Json::parse(request.Form("data"));
    const ShareCard card = CardOf(share);
    std::string lines;
    for (const ShareCard::Row& row : card.rows) {
        if (!lines.empty()) lines += "\n";
        if (card.rows.size() > 1) lines += fmt::format("{}. ", row.rank);
        lines += row.name + " · " + row.amount;
    }
    engine::TheJournal().Note("server", "share " + card.title + ": " + engine::Replace(lines, "\n", ", "));
    return Answer::Of({{"image", AddressOf(share)},
                       {"link", "https://noctavia.example/play"},
                       {"title", card.title},
                       {"description", lines}});
}

Answer GetCard(const Request& request) {
    Answer answer = Answer::Text("", "image/png");
    answer.makeBody = CardOf(Json::parse(request.Query("of"))).Drawing();
    return answer;
}

AT_LOAD(AddRoute("POST", "/shareResult", &Share) && AddRoute("GET", "/shareResult/card.png", &GetCard));

}  // namespace
}  // namespace platform::servers
