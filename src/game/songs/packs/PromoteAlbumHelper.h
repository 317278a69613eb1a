#pragma once
#include "engine/base/types/Type.h"

namespace game {

// The promotion of one album.
struct PromoteAlbumConfig {
    bool enable = false;
    std::string albumId;
    std::vector<int> songStart, level;  // at which its popup is due, rising
    int promoteResultPosition = 3;
    std::string youtubeUrl, spotifyUrl;
    // The sheet of albums that is used while the promotion is active. Phones keep a sheet by the name of its file, so
    // it needs one of its own.
    std::string url;
    DESCRIBED(PromoteAlbumConfig, enable, albumId, songStart, level, promoteResultPosition, youtubeUrl, spotifyUrl, url)
};

// Says whether the two albums that can be promoted are, where their sheet is, and when their popup is due.
struct PromoteAlbumHelper {
    static constexpr const char *kHitSongAlbum = "46", *kVoltrushAlbum = "45";

    // From the album's A/B test, or else from the remote configuration.
    static std::optional<PromoteAlbumConfig> GetAlbumConfig(const std::string& albumId);
    static bool IsActive(const std::string& albumId);
    static std::string SheetUrl();  // of two active promotions that have one, kVoltrushAlbum's; empty without any

    // True once for each threshold; several that were passed together count as one.
    static bool CheckSongStart(const std::string& album, int songStart);
    static bool CheckLevel(const std::string& album, int level);
    static bool HasShownAlbum(const std::string& albumId);  // the player has gone to discover it
    static void SetShowAlbum(const std::string& albumId);
};

}  // namespace game
