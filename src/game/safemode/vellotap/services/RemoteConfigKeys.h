#pragma once

namespace game::vellotap {

// Keys that are set aside for the values of this game. Unused in the game.
struct RemoteConfigKeys {
    static constexpr const char* UrlSongList = "UrlSongList";
    static constexpr const char* Open_app_ad = "open_app_ad";
    static constexpr const char* MaxHP = "MaxHP";
    static constexpr const char* MaxRevive = "MaxRevive";
    static constexpr const char* ShowFSAds = "show_fs_ads";
    static constexpr const char* ShowRwAds = "show_rw_ads";
    static constexpr const char* ShowPopupCMP = "show_popup_cmp";
};

}  // namespace game::vellotap
