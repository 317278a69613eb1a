#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/songs/RewardSongPackPopupData.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// The banner that offers a pack of songs for a video and, once that is claimed, counts down to the next day's.
class SongPackRewardItem : public ItemInSongList {
public:
    engine::Ref<TimeLeftLabel> coundownText;
    engine::Ref<engine::Label> descriptionText;
    engine::Ref<engine::Entity> claimBtn, tagGo;
    std::vector<engine::Ref<engine::Entity>> listBg,
        listIconType2;  // one for each day of claims, in each of the two styles
    engine::Ref<engine::Entity> bannerColorType1, bannerColorType2;
    std::string from;  // its placement

    void Refresh() override { Init(); }
    void OnClickButtonCard() override { OnClickBannerButton(); }

    void Init() {
        PlayerDataService& player = PlayerDataService::Instance();
        isReadyClaim = player.CanOfferSongPackReward();
        const int songs = player.GetAmountSongPackReward();
        const bool countsDown = !isReadyClaim && Config().dailyOfferSong && songs > 0;
        claimBtn->SetActive(isReadyClaim);
        ShowIfSet(tagGo, Config().dailyOfferSong);
        ShowIfSet(coundownText, countsDown);
        if (countsDown)
            coundownText->Follow([] {
                return engine::TimeSpan::FromDays(1) - PlayerDataService::Instance().TimeSpanWaitClaimSongPackReward();
            });
        const std::string key = isReadyClaim ? "1517" : songs > 0 ? "1518" : "pack.claimed";
        descriptionText->text = engine::Format(LocalizationData::Get(songs == 1 ? key + ".one" : key), songs);
        ShowStyle(static_cast<std::size_t>(player.GetPlayerData().numDayClaimSongPackReward));

        static engine::PerRun<bool> isTrackingAppear;
        if (Active() && !std::exchange(*isTrackingAppear, true)) {
            AnalyticsHelper::LogSongPackRewardAnalyticDic("impression", {{"placement", "song_package"}});
        }
    }

    void OnClaimButton() {
        isClickedClaimed = true;
        AdHelper::UnlockSongPackRewardVideo(PlayerDataService::Instance().SongPackToOffer(),
                                            "SongPackRewardUnlockSongWithVideo", "songpack_reward");
    }

    void OnClickBannerButton() {
        if (!Config().bannerClick) return;
        isClickedClaimed = false;  // the popup shows its own claim, whatever became of this button's video
        ShowSongPackRewardPopup(false);
        AnalyticsHelper::LogSongPackRewardAnalyticDic(
            "click",
            {{"placement", isReadyClaim ? "song_package_ready" : "song_package_countdown"}, {"location", from}});
    }

    DESCRIBED(SongPackRewardItem, coundownText, descriptionText, claimBtn, tagGo, listBg, listIconType2,
              bannerColorType1, bannerColorType2, from, Init, OnClaimButton, OnClickBannerButton)

private:
    static const SongPackRewardConfig& Config() { return Singleton::FeatureConfig().SongPackReward.Config(); }

    // The list is built anew when the songs arrive, and may have put this row away by the time the message comes.
    void OnCreated() override {
        ItemInSongList::OnCreated();
        messages_.Add(MessageBusType::UnlockSongPackReward, {this, &SongPackRewardItem::OnClaimSongPackReward});
        coundownText->ended += {this, &SongPackRewardItem::Init};
    }
    void OnEnabled() override { Init(); }

    void ShowStyle(std::size_t day) const {
        const auto& decorations = Config().bannerColor ? listBg : listIconType2;
        for (std::size_t i = 0; i < decorations.size(); ++i)
            ShowIfSet(decorations[i], i == std::min(day, decorations.size() - 1));
        ShowIfSet(bannerColorType1, Config().bannerColor);
        ShowIfSet(bannerColorType2, !Config().bannerColor);
    }

    void OnClaimSongPackReward(const Message&) {
        Init();
        if (!std::exchange(isClickedClaimed, false)) return;
        PlayerDataService& player = PlayerDataService::Instance();
        std::vector<std::string> names, ids;
        for (const SongPtr& song : player.listSongPackReward) {
            names.push_back(song->songName);
            ids.push_back(std::to_string(song->id));
        }
        AnalyticsHelper::LogSongPackRewardAnalyticDic("reward_unlock", {{"reward", player.NumSongUnlockTracking()},
                                                                        {"song_name", engine::Join(names, ", ")},
                                                                        {"song_id", engine::Join(ids, ", ")},
                                                                        {"placement", from}});
        ShowSongPackRewardPopup(true);
    }

    void ShowSongPackRewardPopup(bool isShowSongsReward) const {
        SV_Root::Instance().LoadPopup(PopupID::RewardSongPackPopup, RewardSongPackPopupData{isShowSongsReward, from},
                                      false);
    }

    bool isReadyClaim = false, isClickedClaimed = false;
    MessageSubscriptions messages_;
};

}  // namespace game
