#include "../session/PlayCourse.h"
#include "engine/base/math/Random.h"
#include "engine/host/Device.h"
#include "engine/sound/Sound.h"
#include "game/ads/AdHelper.h"
#include "game/ads/AdsHelperV2.h"
#include "game/ads/appopen/AppOpenAdController.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/ads/mediation/AdsV2_FillRate.h"
#include "game/ads/mediation/AdsV2_Mockup.h"
#include "game/ads/progress/FSAdProgressionAdapter.h"
#include "game/ads/progress/FSProgressionPopup.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/SV_Root.h"
#include "platform/ads/AdNetwork.h"

using namespace game;

namespace {

// The game at home, with short ads and no pacing.
struct Ads : PlayCourse {
    Ads() {
        AllowInterstitials();
        Set("seconds", "0.1");
        ConfigManager::Instance().GameConfigsFrb().limitWatchVideoReward = 0;
        Wait(2);
    }
    static void Set(const std::string& name, const std::string& value) {
        engine::TheSettings().Set("ads." + name, value);
    }
    void Wait(double length) { Frames(static_cast<int>(length * 10), 0.1); }
    static int Diamonds() { return PlayerDataService::Instance().GetRuby(); }
    static void AskForDiamonds() { AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "test", "diamond_shop"); }
    static auto VideoAnswers() {
        return CountOf("message  RewardClose") + CountOf("message  ShowRewardFail") +
               CountOf("message  ShowRewardTimeOut");
    }
    static AdsNetworkBase& Network() {
        return *AdsV2::Api().GetAdsNetwork(AdsV2::Api().GetActiveAdsNetworks().front());
    }
};

TEST_F(Ads, EveryRequestIsAnsweredOnceWhateverTheNetworkDoes) {
    const std::vector<std::string> outcomes{"Reward", "Reward", "Close", "Failure", "NotReady", "Silent"};
    engine::Random chance(7);
    int videos = 0, interstitials = 0, completions = 0;
    const int before = Diamonds();
    for (int round = 0; round < 60; ++round) {
        Set("rewarded", chance.Pick(outcomes));
        Set("interstitial", chance.Pick(outcomes));
        Set("load_seconds", chance.Chance(0.3f) ? "3" : "0");
        if (chance.Chance(0.6f)) {
            ++videos;
            AskForDiamonds();
            if (AdsV2::Api().showingAds() && chance.Chance(0.3f)) AskForDiamonds();  // a double tap
        } else {
            ++interstitials;
            AdHelper::ShowFullAds({}, "test", [&] { ++completions; });
        }
        for (int i = 0; i < 200 && (VideoAnswers() < videos || completions < interstitials || AdHelper::IsShowing());
             ++i)
            Wait(0.1);
        Wait(0.5);
        if (chance.Chance(0.3f)) Network().RewardAds_OnAdsClick();  // a late word
        ASSERT_EQ(VideoAnswers(), videos) << "round " << round;
        ASSERT_EQ(completions, interstitials) << "round " << round;
        SV_Root::Instance().CloseAllPopup();
    }
    EXPECT_GT(CountOf("video Reward"), 3);
    EXPECT_EQ(Diamonds() - before, CountOf("video Reward") * AdHelper::DiamondsForVideo());
}

TEST_F(Ads, AWatchedVideoNamesWhatItWasWatchedFor) {
    const struct {
        std::function<void()> ask;
        MessageBusType message;
        std::string data;
    } cases[] = {
        {[] { AdHelper::UnlockSongsWithVideo(7, "test"); }, MessageBusType::UnlockSongWithVideo, "7"},
        {[] { AdHelper::TrialSongWithVideo("9", "test"); }, MessageBusType::TrialSong, "9"},
        {[] { AdHelper::WatchRewardAdsToPlayEndless(5, "test", ""); }, MessageBusType::WatchRewardAdsToPlayEndless,
         "5"},
        {[] { AdHelper::WatchAdsSelectionThemeV2("dawn", "test", ""); }, MessageBusType::UnlockSelectionThemeV2,
         "dawn"},
    };
    for (const auto& one : cases) {
        std::string told;
        const MessageBus::Handler listener = [&](const game::Message& message) { told = TextOf(message.data); };
        MessageBus::Instance().Subscribe(one.message, listener);
        one.ask();
        Wait(1);
        MessageBus::Instance().Unsubscribe(one.message, listener);
        EXPECT_EQ(told, one.data);
    }
}

TEST_F(Ads, ARewardThatComesTwiceOrUnaskedPaysNothingMore) {
    const int before = Diamonds();
    Network().RewardAds_OnReceiveReward();
    EXPECT_EQ(Diamonds(), before);
    AskForDiamonds();
    Wait(1);
    Network().RewardAds_OnReceiveReward();
    Wait(0.2);
    EXPECT_EQ(Diamonds(), before + AdHelper::DiamondsForVideo());
}

TEST_F(Ads, VideosComeBackAfterMinutesWithoutAny) {
    const int before = Diamonds();
    AskForDiamonds();  // the last one
    Set("rewarded", "NotReady");
    Wait(140);  // by now it has given up loading
    Set("rewarded", "Reward");
    AskForDiamonds();
    Wait(1);
    AskForDiamonds();
    Wait(1);
    EXPECT_EQ(Diamonds(), before + 2 * AdHelper::DiamondsForVideo());
}

TEST_F(Ads, TheFirstVideoIsThereWithTheNetwork) {
    const int before = Diamonds();
    AskForDiamonds();  // the last one
    engine::TheDevice().network = engine::Network::None;
    Wait(200);
    engine::TheDevice().network = engine::Network::Wifi;
    Wait(1);
    AskForDiamonds();
    Wait(1);
    EXPECT_EQ(Diamonds(), before + 2 * AdHelper::DiamondsForVideo());
}

TEST_F(Ads, AnAdThatIsLateForTheLaunchSparesTheSong) {
    const auto shown = [] { return CountOf("app-open Close"); };
    OpenAppAdModel& settings = ConfigManager::Instance().GameConfigsFrb().open_app_ad;
    settings.bIsEnableAdOpenApp = true;
    settings.numDayAdOpenShow = settings.numMeStartAdOpenShow = settings.fromAppOpen = 0;
    Set("load_seconds", "2");
    AppOpenAdController::Instance().Init();
    AdsHelperV2::ShowAppOpenAds();
    Open();
    Wait(6);
    EXPECT_EQ(shown(), 0);
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
    Wait(3);
    AdsHelperV2::ShowAppOpenAds();
    Wait(2);
    EXPECT_EQ(shown(), 1);
}

TEST_F(Ads, InterstitialsKeepTheirDistanceAndSpareAnAdFreeWindow) {
    const auto isSkipped = [] { return AdHelper::ShowFullAds({}, "test").Done(); };
    ConfigManager::Instance().spinoffConfig->ISAdsInterval = 30;
    Wait(31);
    EXPECT_FALSE(isSkipped());
    Wait(6);
    EXPECT_EQ(AdHelper::Instance().interstitialsClosed, 1);
    EXPECT_TRUE(isSkipped());
    Wait(31);
    PlayerDataService::Instance().GetPlayerData().ActivateNoInterAds(10);
    bool isOver = false;
    AdHelper::ShowFullAds({}, "test", [&] { isOver = true; });
    EXPECT_TRUE(isOver);
}

TEST_F(Ads, TheTestNetworkServesFirstAndItsFillRateIsShown) {
    engine::Entity& place = engine::Create("FillRate");
    auto& rate = place.Add<AdsV2_FillRate>();
    rate.fillRateUI = place.Add<engine::Label>();
    auto& network = AdsV2::Api().Owner().Add<AdsV2_Mockup>();
    network.adsNetworkId = "Max";
    network.cacheSuccessProbability = network.showSuccessProbability = 1;
    network.maxResponseTime = network.maxCloseTime = 0.2f;
    AdsHelperV2::Instance().InitWithoutChecking();
    Wait(3);
    AdHelper::GMIronAds();
    Wait(3);
    network.showSuccessProbability = -1;
    AdHelper::GMIronAds();
    Wait(3);
    AdHelper::GMIronAds();
    Wait(3);
    EXPECT_EQ(rate.fillRateUI->text, "FillRate: 1/3 : 33.33%\nMax 1 : 33.33%\n");
    EXPECT_FALSE(AdsV2::Api().showingAds());
}

TEST_F(Ads, ThreeInterstitialsAfterResultsFillTheChest) {
    ConfigManager::Instance().GameConfigs().AlwayshowFullAds = true;
    FSAdProgressionAdapter adapter;
    int completions = 0;
    for (int ad = 1; ad <= 3; ++ad) {
        adapter.ShowInterstitialAdWithReward([&] { ++completions; });
        Wait(10);
        EXPECT_EQ(AdSongProgress::Data().CurrentWatched, ad);
    }
    EXPECT_EQ(completions, 2) << "the chest waits to be opened";
    AdSongProgress again;
    again.Begin();
    EXPECT_TRUE(again.IsFull()) << "a later start still owes it";
    engine::TheWorld().FindAny<FSProgressionPopup>()->OnKeyBack();
    Wait(4);
    EXPECT_EQ(completions, 3);
    EXPECT_EQ(AdSongProgress::Data().CurrentDailyClaim, 1);

    Set("interstitial", "Failure");
    adapter.ShowInterstitialAdWithReward([&] { ++completions; });
    Wait(10);
    EXPECT_EQ(completions, 4);
    EXPECT_EQ(AdSongProgress::Data().CurrentWatched, 0) << "an ad that nobody saw counts nothing";
}

TEST_F(Ads, MusicComesBackWhenItsScreenIsLeftUnderAnAd) {
    ConfigManager::Instance().GameConfigs().AlwayshowFullAds = true;
    Set("seconds", "2");
    const auto isHushed = [] { return engine::TheSound().Volume() == 0; };
    auto home = std::make_unique<FSAdProgressionAdapter>();
    home->ShowInterstitialAdWithReward({});
    ASSERT_TRUE(Until(isHushed));
    home.reset();
    Wait(4);
    EXPECT_FALSE(isHushed());
}

}  // namespace
