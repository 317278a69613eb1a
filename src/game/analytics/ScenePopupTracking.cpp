/*
 * Keeps track of the scene and the open popups and translates reported names into those used in
 * events. The calls that store or remove a name pass it through StandardizeName first, so the
 * state is held and compared in translated form. One shared instance holds a single scene and a
 * list of popups, and GetCurrentScenePopup prefers the last popup to the scene.
 */
#include "game/analytics/ScenePopupTracking.h"

#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

struct Name {
    std::string_view reported, standardized;
};
// Matching is exact and case-sensitive. Several reported names may share one result: "see_all
// album" and "see_all albums" both give "discover.album_all".
constexpr Name kNames[] = {
    {"AcceptTermsChatPopUp", "batlle_chat_terms"},
    {"BattleRankingSeasonAvatarPopup", "avatar_change"},
    {"ChooseLanguagePopUp", "language"},
    {"DISCOVERY", "discover"},
    {"FeedbackPopup", "feedback"},
    {"GamePlay", "ap"},
    {"HOME", "home"},
    {"ingamepopup", "ingame_popup"},
    {"introscene", "splash"},
    {"LeaderboardPopup", "leaderboard"},
    {"Lobby", "battle_room_in"},
    {"LoginMessagePopup", "facebook_login_request"},
    {"MergeSceneUI_3", "home_scene"},
    {"MessageOnlinePopup", "batlle_message"},
    {"MessagePopup", "message_popup"},
    {"Onboarding", "demographic_survey"},
    {"ONLINE", "battle"},
    {"OnlineSelectSongPopup", "battle_song_in"},
    {"ProfileOnlinePopup", "battle_user_profile"},
    {"QUEST", "mission"},
    {"QuestInfo", "mission_info_first_shown"},
    {"ResultUI", "result"},
    {"RewardSongPopup", "mission_song_reward"},
    {"RoomPlayer", "battle_room_list"},
    {"see_all 3crown", "discover.3crown_all"},
    {"see_all album", "discover.album_all"},
    {"see_all albums", "discover.album_all"},
    {"see_all artist", "discover.artist_all"},
    {"see_all artists", "discover.artist_all"},
    {"see_all genre", "discover.genre_all"},
    {"see_all genres", "discover.genre_all"},
    {"see_all online", "discover.battle_all"},
    {"see_all popular", "discover.popular_song_all"},
    {"see_all popular song", "discover.popular_song_all"},
    {"see_all recently play", "discover.recently_play_all"},
    {"see_all recently_played", "discover.recently_play_all"},
    {"settings", "setting"},
    {"ShopPopup", "header_shop"},
    {"SpecialThankPopup", "special_thanks"},
    {"SplashScreen", "loading"},
    {"TournamentRewardPopup", "mission_booster_reward"},
    {"UserProfilerPopup", "user_profile"},
};

// True for the list of any category, as the configuration may name some that are not in the table.
bool IsSeeAll(const std::string& name) {
    // Covers both forms a list can have after translation. "see_all genre" has become
    // "discover.genre_all" and meets the second test, while a category missing from the table, say
    // "see_all jazz", keeps its name and meets the first.
    return name.starts_with("see_all ") || (name.find("discover.") != name.npos && name.find("_all") != name.npos);
}

}  // namespace

std::string ScenePopupTracking::StandardizeName(std::string_view name) {
    const Name* known = std::ranges::find(kNames, name, &Name::reported);
    // A name that is not in the table comes back unchanged.
    return std::string(known == std::end(kNames) ? name : known->standardized);
}

void ScenePopupTracking::StoreCurrentScene(std::string_view sceneName) {
    // The popups are left alone, so one that is still listed goes on hiding the new scene from
    // GetCurrentScenePopup.
    Instance().scene = StandardizeName(sceneName);
}

void ScenePopupTracking::StoreCurrentPopup(std::string_view popupName) {
    std::string name = StandardizeName(popupName);
    std::vector<std::string>& popups = Instance().popups;
    // A popup already listed keeps its place: with A and then B open, storing A again leaves B on
    // top. "QuestNoti" is not recorded at all.
    if (name != "QuestNoti" && !Contains(popups, name)) popups.push_back(std::move(name));
}

void ScenePopupTracking::RemoveCurrentPopup(std::string_view popupName) {
    const std::string name = StandardizeName(popupName);
    // Happens even if the named popup is not listed. With "discover.genre_all" and "setting" open,
    // removing "settings" empties the list; removing one see-all list leaves the others open.
    if (!IsSeeAll(name)) std::erase_if(Instance().popups, IsSeeAll);
    std::erase(Instance().popups, name);
}

std::string ScenePopupTracking::GetCurrentScenePopup() {
    return Instance().popups.empty() ? Instance().scene : Instance().popups.back();
}

}  // namespace game
