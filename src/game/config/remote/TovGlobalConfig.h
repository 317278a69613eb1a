#pragma once
#include "game/config/remote/MenuSettings.h"

namespace game {

struct TovGlobalConfig {
    std::vector<int> ListAlbumIcon = {9, 10, 11, 12, 13, 14, 15, 16, 17};
    bool OnPermissionPopup = true;
    bool enable_questsongs = false;
    bool enableFlowOpenGM = false;
    std::optional<std::string> passwordGM;  // opens the developer panel; an empty one is not asked for
    float timeoutLogin = 30;                // seconds
    std::vector<std::string> lstEventSendToAF = {"ruby_from_video_rewarded_new_2", "ruby_receive_video_2_2",
                                                 "EventBox_Claim", "Dailyreward_show"};
    SelectionThemeV2Config configSelectionThemeV2;

    // --- read by older versions of the game
    float waittingShowAds = 3;
    float limit_time_show_ad_tutorial = 30;
    float ContinueCloseBtnShowAfterTime = 2;
    bool useSuperpowered_iOS = true;
    bool useFacebookLogin_iOS = true;
    bool turnOnGoogleFeature = false;
    int ab_unlock_endless_mode_win = -1;
    float beginDistanceBySecond_endless = 2500;
    float speed_ab_unlock_endless_mode_win = 1;
    bool turnOnPromotionSongList = false;
    bool enableMoreGameBtn = true;
    std::string special_song_url;
    bool genre_4tabs = false;
    bool enable_genre_tab = false;
    std::string passwordAmazon;
    int dailyquest_session = 0;
    std::vector<int> dailyquest_timeeachsession;
    std::vector<std::string> lstNewEventAFV2;

    // The events that attribution is told of.
    const std::set<std::string>& hashAFEvent() const;
    void ForgetEvents() { events_.reset(); }

    DESCRIBED(TovGlobalConfig, OnPermissionPopup, waittingShowAds, limit_time_show_ad_tutorial,
              ContinueCloseBtnShowAfterTime, useSuperpowered_iOS, useFacebookLogin_iOS, turnOnGoogleFeature,
              ab_unlock_endless_mode_win, beginDistanceBySecond_endless, speed_ab_unlock_endless_mode_win,
              turnOnPromotionSongList, enableMoreGameBtn, ListAlbumIcon, enableFlowOpenGM, passwordGM, timeoutLogin,
              special_song_url, genre_4tabs, enable_genre_tab, passwordAmazon, dailyquest_session,
              dailyquest_timeeachsession, enable_questsongs, lstEventSendToAF, lstNewEventAFV2, configSelectionThemeV2)

private:
    mutable std::optional<std::set<std::string>> events_;
};

}  // namespace game
