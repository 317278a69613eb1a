/*
 * Settings records for the menus, from discovery rows to the leaderboard. Most are plain data with
 * defaults and remote keys. LeaderboardConfig also keeps a set of active tabs, made from EnableTab
 * at the first question or put in by SetActiveTab, and answers from that set afterwards.
 */
#pragma once
// What the menus show.
#include "engine/base/types/Ref.h"
#include "game/config/features/IFeatureConfig.h"

namespace engine {
// The name is enough for the Ref in SongRequestConfig, which keeps the sprite header out of this
// one.
class Sprite;
}

namespace game {

enum class EDiscoveryRowType : int {
    ForYou = 0,
    NewSongVideo = 1,
    SOTD = 2,
    LiveopsBanner = 3,
    Album = 4,
    Recent = 5,
    SongPromotion = 6,
    SongRace = 7,
};
DESCRIBED_ENUM(EDiscoveryRowType, ForYou, NewSongVideo, SOTD, LiveopsBanner, Album, Recent, SongPromotion, SongRace)
struct NewSongsDiscoveryConfig {
    // The sequence of this list carries meaning, not the numbers of the enum: {SOTD, ForYou} puts
    // SOTD first although its value is 2.
    std::vector<EDiscoveryRowType> RowOrders;
    int BannerPosition = 0;
    std::string BannerUrl;
    DESCRIBED(NewSongsDiscoveryConfig, (RowOrders, "row_orders"), (BannerPosition, "banner_position"),
              (BannerUrl, "banner_url"))
};

struct SongRequestConfig {
    engine::Ref<engine::Sprite> AlternateIcon;
    DESCRIBED(SongRequestConfig, AlternateIcon)
};
struct QuickPlayButtonConfig {
    bool PlayCurrentlyPreviewingSong = false;
    DESCRIBED(QuickPlayButtonConfig, (PlayCurrentlyPreviewingSong, "playCurrentlyPreviewingSong"))
};
struct BtnPlayConfig {
    int PlayButtonUI = 1;
    DESCRIBED(BtnPlayConfig, (PlayButtonUI, "play_button_ui"))
};
struct SongCardEffectConfig {
    bool EnableTutorialCardHighlight = false;
    DESCRIBED(SongCardEffectConfig, EnableTutorialCardHighlight)
};

enum class ResultCardLocation : int { Home = 0, Result = 1 };
DESCRIBED_ENUM(ResultCardLocation, Home, Result)
struct SongResultConfig {
    // The type needs game:: because the member has the same name and hides it inside the record.
    game::ResultCardLocation ResultCardLocation = game::ResultCardLocation::Home;
    DESCRIBED(SongResultConfig, ResultCardLocation)
};

struct HideHomeConfig {
    // Starts at 0, so without a remote value there are no songs to wait for.
    int SongStart = 0;  // songs started until the bottom bar appears
    DESCRIBED(HideHomeConfig, (SongStart, "song_start"))
};
struct DynamicHomeBackgroundConfig {
    float ChangeInterval = 0;  // seconds
    std::vector<std::string> BackgroundImageUrls;
    DESCRIBED(DynamicHomeBackgroundConfig, (ChangeInterval, "change_interval"),
              (BackgroundImageUrls, "background_image_urls"))
};

struct SeasonalBannerConfig {
    bool EnableBanner = false;
    std::string BannerURL;
    int Position = 0;
    std::string AlbumID;
    DESCRIBED(SeasonalBannerConfig, EnableBanner, BannerURL, Position, AlbumID)
};
struct SeasonalUIConfig {
    std::string Season;
    std::string SeasonalThemeID;
    bool EnableSeasonalUI = false;
    bool EnableMenuBackground = false;
    bool EnableMenuParticlesEffect = false;
    bool EnableDefaultTheme = false;
    bool EnableAvatarFrame = false;
    // The banner has its own EnableBanner, apart from EnableSeasonalUI and from the feature's
    // switch.
    game::SeasonalBannerConfig SeasonalBannerConfig;
    DESCRIBED(SeasonalUIConfig, Season, SeasonalThemeID, EnableSeasonalUI, EnableMenuBackground,
              EnableMenuParticlesEffect, EnableDefaultTheme, EnableAvatarFrame, SeasonalBannerConfig)
};

struct CustomUIKpopConfig {
    DESCRIBED(CustomUIKpopConfig)
};

// What the mascot says after a song; one text is drawn.
struct ResultMascotConfig {
    // The four lists cover 0 to 1 star, 2 to 3 stars, 1 to 2 crowns and 3 crowns without overlap,
    // so a result belongs to one list. Each starts with three texts.
    std::vector<std::string> TextPerformance_0_1_star = {"Nice try!", "Try again!", "You'll make it!"};
    std::vector<std::string> TextPerformance_2_3_star = {"You did it!", "Keep it up!", "Sweet finish!"};
    std::vector<std::string> TextPerformance_1_2_crown = {"Awesome!", "Epic play!", "You rock!"};
    std::vector<std::string> TextPerformance_3_crown = {"Perfection!", "You're a legend!", "You smashed it!"};
    DESCRIBED(ResultMascotConfig, (TextPerformance_0_1_star, "text_performance_0_1_star", Mark::Replaced),
              (TextPerformance_2_3_star, "text_performance_2_3_star", Mark::Replaced),
              (TextPerformance_1_2_crown, "text_performance_1_2_crown", Mark::Replaced),
              (TextPerformance_3_crown, "text_performance_3_crown", Mark::Replaced))
};

// The numbers are stored with players.
enum class UserAvatarSet : int { Default = 1, Mossbell = 5, ThemedSetA = 6, ThemedSetAChibi = 60, ThemedSetB = 8 };
DESCRIBED_ENUM(UserAvatarSet, Default, Mossbell, ThemedSetA, ThemedSetAChibi, ThemedSetB)
struct AvatarSetConfig {
    // The default here is ThemedSetA, 6, and not the enumerator called Default, which is 1.
    UserAvatarSet SetNumber = UserAvatarSet::ThemedSetA;
    DESCRIBED(AvatarSetConfig, SetNumber)
};

struct LeaderboardConfig {
    bool EnablePopup = false;
    std::vector<std::string> EnableTab;  // names of the tabs that are shown
    // Computed once from EnableTab, in lower case. Later changes to EnableTab do not show, so
    // remote values have to be read before the first call. The reference leads into this object.
    const std::set<std::string>& ActiveTab() const;
    // Takes the place of whatever EnableTab says, even when the given set is empty. The names are
    // stored as they come, so pass them in lower case.
    void SetActiveTab(std::set<std::string> tabs) { activeTab_ = std::move(tabs); }
    // The argument is not converted: with EnableTab {"World"}, "world" is found and "World" is
    // not.
    bool IsTabActive(const std::string& tabName) const { return ActiveTab().contains(tabName); }  // in lower case
    DESCRIBED(LeaderboardConfig, EnablePopup, (EnableTab, Mark::Replaced))

private:
    // Without a value until first use. It is mutable because the const ActiveTab fills it, and a
    // copy of the record takes the filled set along.
    mutable std::optional<std::set<std::string>> activeTab_;
};

}  // namespace game
