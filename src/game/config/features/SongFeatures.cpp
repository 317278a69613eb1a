/*
 * Supplies the built-in difficulty tags, the log texts of the song promotions and the local file
 * name for a promoted video. The file name joins the song's id to the ending taken from the
 * video's URL.
 */
#include "game/config/features/SongFeatures.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace game {

// Makes a new map at each call, so a caller may change its copy. The keys are in lower case, and
// the map sorts them by letter: easy, expert, hard, hell, master, normal, which is not the order
// of difficulty.
std::map<std::string, SongTagDifficultyConfigData> SongDifficultyConfig::BuiltInTags() {
    const std::vector<std::string> blue = {"#008CFF", "#3AC8FB"}, orange = {"#D85C01", "#FEBD47"},
                                   red = {"#C40003", "#EE0077"};
    return {
        {"easy", {"Easy", "#FFFFFF", "#39D722", blue}},    {"normal", {"Normal", "#FFFFFF", "#2EB9FF", blue}},
        {"hard", {"Hard", "#FFFFFF", "#FA7A40", orange}},  {"expert", {"Expert", "#FFFFFF", "#F94045", orange}},
        {"master", {"Master", "#FFFFFF", "#BB33EF", red}}, {"hell", {"Hell", "#FFFFFF", "", red}},
    };
}

std::string SongPromoteData::ToString() const {
    return fmt::format("country code: {} | songIds: {}", CountryCode, fmt::join(SongIds, ","));
}
std::string SongPromotionConfig::ToString() const {
    std::string text = fmt::format(
        "[SongPromotion] promotion start position: {} \npromote song list URL: {} \nPromotion datas: ", Position,
        PromoteSongListURL);
    // The line break goes before each entry, so an empty list leaves just the heading.
    for (const SongPromoteData& one : SongPromoteDatas) text += "\n" + one.ToString();
    return text;
}

std::string VideoSongPromoteData::GetLocalVideoFileName() const {
    // The id becomes a file name, so a separator or a dot name would lead to another folder; such
    // an id throws before a path is built.
    if (SongId.find_first_of("/\\") != SongId.npos || SongId == ".." || SongId == ".") {
        throw std::invalid_argument("not a song's id: " + SongId);
    }
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole text is the segment.
    const std::string segment = VideoUrl.substr(VideoUrl.rfind('/') + 1);
    const std::size_t dot = segment.rfind('.');
    // Only the ending comes from the URL: "videos/clip.mp4" with id "s12" gives "s12.mp4" in
    // parentFolder. Without a dot there is no ending.
    return fmt::format("{}/{}{}", parentFolder, SongId, dot == segment.npos ? "" : segment.substr(dot));
}
std::string VideoSongPromoteData::ToString() const {
    return fmt::format("videoUrl: {} | songId: {}", VideoUrl, SongId);
}
std::string VideoSongPromotionConfig::ToString() const {
    std::string text = "[VideoSongPromotion] Promotion data: ";
    for (const VideoSongPromoteData& one : VideoSongPromotionDatas) text += "\n" + one.ToString();
    return text;
}

}  // namespace game
