#include "game/rewards/offers/VIPAlbumPromotePopup.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char* kAlbums[] = {PromoteAlbumHelper::kHitSongAlbum, PromoteAlbumHelper::kVoltrushAlbum};

const char* TestOf(const std::string& albumId) {
    return albumId == PromoteAlbumHelper::kVoltrushAlbum ? "AB_ALBUM_VTR" : "AB_ALBUM_VIP";
}

std::optional<PromoteAlbumConfig> Listed(const std::string& albumId) {
    for (const PromoteAlbumConfig& config :
         *ConfigManager::Instance().GameConfigsFrb().defaultConfig.promoteAlbumConfigList) {
        if (config.enable && config.albumId == albumId) return config;
    }
    return {};
}

bool PassesNewThreshold(const std::vector<int>& thresholds, int value, const std::string& usedKey) {
    const auto passed = static_cast<int>(std::ranges::upper_bound(thresholds, value) - thresholds.begin());
    if (passed <= ThePreferences().Int(usedKey)) return false;
    ThePreferences().SetInt(usedKey, passed);
    ThePreferences().Save();
    return true;
}

}  // namespace

std::optional<PromoteAlbumConfig> PromoteAlbumHelper::GetAlbumConfig(const std::string& albumId) {
    const std::string option = AbtestController::Instance().GetDataOptionAb(TestOf(albumId));
    if (PromoteAlbumConfig tested; !option.empty() && engine::ReadJson(tested, option).empty()) return tested;
    return Listed(albumId);
}

bool PromoteAlbumHelper::IsActive(const std::string& albumId) {
    return AbtestController::Instance().GetOptionAb(TestOf(albumId)) >= 0 || Listed(albumId);
}

std::string PromoteAlbumHelper::SheetUrl() {
    for (const char* album : {kVoltrushAlbum, kHitSongAlbum}) {
        const auto config = GetAlbumConfig(album);
        if (config && !config->url.empty() && IsActive(album)) return config->url;
    }
    return {};
}

bool PromoteAlbumHelper::CheckSongStart(const std::string& album, int songStart) {
    const auto config = GetAlbumConfig(album);
    return config && PassesNewThreshold(config->songStart, songStart, "count_shown_album_ss_" + album);
}

bool PromoteAlbumHelper::CheckLevel(const std::string& album, int level) {
    const auto config = GetAlbumConfig(album);
    return config && PassesNewThreshold(config->level, level, "count_shown_album_lv_" + album);
}

bool PromoteAlbumHelper::HasShownAlbum(const std::string& albumId) {
    return ThePreferences().Int("has_shown_album_" + albumId) == 1;
}

void PromoteAlbumHelper::SetShowAlbum(const std::string& albumId) {
    ThePreferences().SetInt("has_shown_album_" + albumId, 1);
    ThePreferences().Save();
}

void PromoteAlbumHelper::QueueDuePopup() {
    for (const std::string album : kAlbums) {
        if (!IsActive(album) || HasShownAlbum(album)) continue;
        const int songStart = GlobalService::GetSongStartTotal(false),
                  level = PlayerDataService::Instance().GetPlayerData().Level();
        const bool byStarts = CheckSongStart(album, songStart), byLevel = CheckLevel(album, level);
        if (!byStarts && !byLevel) continue;
        const auto openAlbum = [album] {
            ActionSystem::ExecuteAction(
                fmt::format(R"({{"type":"NAVIGATE","param":{{"path":"DISCOVERY/ALBUM/{}"}}}})", album));
        };
        SV_Root::Instance().LoadPopupClean(
            "VIPAlbumPromotePopup", PromoteData{songStart, level, album, *GetAlbumConfig(album), openAlbum}, true, 0);
        return;
    }
}

// Presents a promoted album, with links to its music elsewhere.
class VIPAlbumPromotePopup : public SVView {
public:
    engine::Ref<VisualState> albumVS;  // the hit song's, the musician's

    void OnSet(const engine::Any& given) override {
        promotion_ = given.Or(PromoteData());
        if (!given.Is<PromoteData>()) return;
        if (albumVS) albumVS->SetState(IsVoltrush() ? 1 : 0);
        Log("show", {{"condition_ss", std::to_string(promotion_.songStart)},
                     {"condition_lv", std::to_string(promotion_.level)}});
    }
    void OnKeyBack() override { OnCloseClicked(); }
    void OnCloseClicked() { CloseWith("close"); }
    void OnDiscoverClicked() {
        if (!CloseWith("click")) return;
        PromoteAlbumHelper::SetShowAlbum(promotion_.albumId);
        if (promotion_.OnDiscover) promotion_.OnDiscover();
    }
    void OnYoutubeClicked() const { Open("youtube", promotion_.config.youtubeUrl); }
    void OnSpotifyClicked() const { Open("spotify", promotion_.config.spotifyUrl); }
    DESCRIBED(VIPAlbumPromotePopup, albumVS, OnCloseClicked, OnDiscoverClicked, OnYoutubeClicked, OnSpotifyClicked)

private:
    bool IsVoltrush() const { return promotion_.albumId == PromoteAlbumHelper::kVoltrushAlbum; }
    void Log(const std::string& what, AnalyticsParameters ofVoltrush = {}) const {
        AnalyticsHelper::LogNormalAnalytic("popup_promote_album_" + what, "album_id", promotion_.albumId);
        if (IsVoltrush()) AnalyticsHelper::LogPairs("popup_voltrush_" + what, std::move(ofVoltrush));
    }
    bool CloseWith(const std::string& what) {
        const bool counts = !isClosing && !promotion_.albumId.empty();
        OnClose();
        if (counts) Log(what);
        return counts;
    }
    void Open(const char* placement, const std::string& url) const {
        if (IsVoltrush()) AnalyticsHelper::LogNormalAnalytic("popup_voltrush_url_click", "placement", placement);
        if (!url.empty()) platform::OpenUrl(url);
    }

    PromoteData promotion_;
};

}  // namespace game
