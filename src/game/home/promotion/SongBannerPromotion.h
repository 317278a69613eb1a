#pragma once
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class LoadWebImage;
struct SongBannerPromotionData;

// A row of the home list with a picture from the configuration. It leads to an album, a genre or a difficulty in
// discovery, to a filter tab, to a song, or to the request for one.
class SongBannerPromotion : public ItemInSongList {
public:
    static std::string& songBannerId();  // "song_12" once such a banner was tapped: analytics' location
    static std::vector<std::shared_ptr<SongBannerPromotionData>> Offered();  // the configured ones that lead somewhere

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

}  // namespace game
