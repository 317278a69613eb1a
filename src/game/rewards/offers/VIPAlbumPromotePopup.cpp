#include "game/rewards/offers/VIPAlbumPromotePopup.h"

#include <fmt/format.h>

#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "platform/browser/Browser.h"

namespace game {

void QueueAlbumPromotion() {
    using Albums = PromoteAlbumHelper;
    for (const std::string album : {Albums::kHitSongAlbum, Albums::kVoltrushAlbum}) {
        if (!Albums::IsActive(album) || Albums::HasShownAlbum(album)) continue;
        const int songStart = GlobalService::GetSongStartTotal(false),
                  level = PlayerDataService::Instance().GetPlayerData().Level();
        const bool byStarts = Albums::CheckSongStart(album, songStart), byLevel = Albums::CheckLevel(album, level);
        if (!byStarts && !byLevel) continue;
        const auto openAlbum = [album] {
            ActionSystem::ExecuteAction(
                fmt::format(R"({{"type":"NAVIGATE","param":{{"path":"DISCOVERY/ALBUM/{}"}}}})", album));
        };
        SV_Root::Instance().LoadPopupClean(
            "VIPAlbumPromotePopup", PromoteData{songStart, level, album, *Albums::GetAlbumConfig(album), openAlbum},
            true, 0);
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
