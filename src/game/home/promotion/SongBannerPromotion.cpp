#include "game/home/promotion/SongBannerPromotion.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/home/HomeHelpers.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/suggestions/SongPromotionPopupService.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

std::string& SongBannerPromotion::songBannerId() {
    static engine::PerRun<std::string> id;
    return *id;
}

std::vector<std::shared_ptr<SongBannerPromotionData>> SongBannerPromotion::Offered() {
    std::vector<std::shared_ptr<SongBannerPromotionData>> banners;
    const auto [isOn, promotion] = Singleton::FeatureConfig().SongBannerPromotion.FetchConfigs();
    if (!isOn) return banners;
    for (const SongBannerPromotionData& banner : promotion.SongBannerPromotionDatas) {
        if (banner.Destination != "category" || !UGUI_Home::AreTabsHidden())
            banners.push_back(std::make_shared<SongBannerPromotionData>(banner));
    }
    return banners;
}

void SongBannerPromotion::Refresh() {
    const auto* row = DataAs<DataSongBannerPromotion>();
    if (const auto* banner = row ? row->songBannerPromotionData.get() : nullptr)
        SetData(banner->BannerUrl, banner->Destination, banner->Id);
}

void SongBannerPromotion::SetData(const std::string& bannerUrl, std::string destination, std::string id) {
    _bannerImage->UpdateImageURL(IsWebAddress(bannerUrl) ? bannerUrl : "");
    destination_ = std::move(destination);
    id_ = std::move(id);
    if (_txtBanner) _txtBanner->text = destination_ + " " + id_;
}

void SongBannerPromotion::OnSongBannerClick() {
    const auto is = [this](const char* destination) {
        if (destination_ == destination)
            AnalyticsHelper::LogNormalAnalytic("banner_click", "banner_id", destination_ + "_" + id_);
        return destination_ == destination;
    };
    using enum MergeSceneType;
    if (is("album")) OpenOnTab(DISCOVERY, MessageBusType::SongBannerAlbum, engine::ToUpper(id_));
    else if (is("difficulty")) OpenOnTab(DISCOVERY, MessageBusType::SongBannerDifficulty, engine::ToUpper(id_));
    else if (is("genre")) OpenOnTab(DISCOVERY, MessageBusType::SongBannerGenre, WithCapital(id_));
    else if (is("category")) OpenOnTab(HOME, MessageBusType::ChangeTabCategory, WithCapital(id_));
    else if (is("song")) PlayOrUnlockSong();
    else if (is("request")) SceneManager::OpenPopup(Scenes::RequestSongPopup);
}

void SongBannerPromotion::PlayOrUnlockSong() const {
    const SongPtr song = SongPromotionPopupService::ResolveSong(id_);
    if (!song) return LogV2::LogWarning("a banner promotes the unknown song " + id_);
    songBannerId() = "song_" + id_;
    const auto play = [](const SongPtr& chosen) { StartPlay(chosen, {.transition = PlayTransition::Cover}); };
    if (SongCardUGUI::CheckSongUnlock(*song) || song->levelUnlock != -1) play(song);
    else SongVideoUnlock::Instance().Ask({.song = song, .placement = "song_banner_promotion", .play = {*this, play}});
}

}  // namespace game
