#pragma once
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class LoadWebImage;

// A row of the home list with a picture from the configuration. It leads to an album, a genre or a difficulty in
// discovery, to a filter tab, to a song, or to the request for one.
class SongBannerPromotion : public ItemInSongList {
public:
    static std::string& songBannerId();  // "song_12" once such a banner was tapped: analytics' location

    engine::Ref<LoadWebImage> _bannerImage;
    engine::Ref<engine::Label> _txtBanner;

    void Refresh() override;
    void SetData(const std::string& bannerUrl, std::string destination, std::string id);
    void OnSongBannerClick();
    void OnClickButtonCard() override { OnSongBannerClick(); }
    DESCRIBED(SongBannerPromotion, _bannerImage, _txtBanner)

private:
    void PlayOrUnlockSong() const;
    std::string destination_, id_;
};

// A picture that leads to a tab of the home screen, unless it is told to do otherwise.
class SongBanner : public engine::Component {
public:
    enum class SongBannerSetUpType : int { OVERRIDE = 0, ADDTIONAL = 1 };

    engine::Ref<LoadWebImage> _image;
    engine::Ref<engine::Button> _button;
    MergeSceneType _botNavigation = MergeSceneType::HOME;

    void SetBannerClickAction(engine::Delegate<void()> clickAction, SongBannerSetUpType type);
    void SetClickEventPram(AnalyticsParameters parameters) {
        _clickEventParam = std::move(parameters);
    }  // none: no event
    void SetUrl(std::string url) const;
    void OnSongBannerClick();
    DESCRIBED(SongBanner, _image, _button, _botNavigation, SetUrl)

private:
    void OnCreated() override;
    AnalyticsParameters _clickEventParam;
    engine::Event<> _songBannerClick;
};

}  // namespace game
