#include "game/rewards/offers/GiveAwayRewardsService.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "game/ads/progress/AdSongProgress.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/liveops/content/ThemeItemHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/GiveAwayRewardsData.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr const char *EVENT_REWARD_POPUP = "ss_progression_pop_up", *EVENT_REWARD_CLICK = "ss_progression_click";

const GiveAwayRewardsConfig& Config() { return GiveAwayRewardsService::GetConfig(); }
GiveAwayRewardsData& Saved() { return *PlayerDataService::Instance().GetPlayerData().GiveAwayRewardsData; }

void SaveSoon() {
    PlayerDataService::Instance().GetPlayerData().NeedSave();
    PlayerDataService::Instance().Save();
}

// Whether the present offer was closed once. That is no refusal yet: it comes once more.
constexpr const char* kClosedOnce = "GIVE_AWAY_CLOSED_ONCE";
bool IsClosedOnce() { return engine::ThePreferences().Bool(kClosedOnce); }
void SetClosedOnce(bool isSo) {
    engine::ThePreferences().SetBool(kClosedOnce, isSo);
    engine::ThePreferences().Save();
}

// What would be played at once, if the player accepts. A record opens only some of the locked songs for good, but any
// can be tried.
SongList SongsToOffer() {
    if (Config().RewardType != "song") return {};
    SongList songs = Config().IsFree ? RewardSongs::Givable() : RewardSongs::Offerable(false);
    std::erase_if(songs, [](const SongPtr& song) { return !SongFile::AreBothInReach(*song); });
    return songs;
}
std::vector<std::string> ThemesToOffer() {
    return Config().RewardType == "theme" ? ThemeShop::ThemesToWin() : std::vector<std::string>();
}

template <class T>
T Choose(const std::vector<T>& candidates, int& lastIndex) {
    if (candidates.empty()) return {};
    if (!Config().RewardChangeOnDecline) return candidates.front();
    lastIndex = std::max(lastIndex + !IsClosedOnce(), 0) % static_cast<int>(candidates.size());
    SaveSoon();
    return candidates[static_cast<std::size_t>(lastIndex)];
}

engine::Task<> ShowThemeCover(std::string theme, engine::Ref<engine::Image> image) {
    const auto cover = co_await ThemeItemHelper::FindThemeIconAsync(theme);
    if (cover && image) image->sprite = cover;
}

AnalyticsParameters ParametersOf(const GiveAwayRewardsPopupModel::AnalyticData& offer) {
    return {{"reward", Config().RewardType},
            {"reward_type", Config().IsFree ? "free" : "trial"},
            {"song_id", offer.SongID},
            {"song_name", offer.SongName},
            {"theme_id", offer.ThemeID}};
}

}  // namespace

const GiveAwayRewardsConfig& GiveAwayRewardsService::GetConfig() {
    return Singleton::FeatureConfig().GiveAwayRewards.Config();
}
bool GiveAwayRewardsService::IsEnable() const {
    return isInitialized_ && Singleton::FeatureConfig().GiveAwayRewards.IsEnabled();
}

engine::Task<> GiveAwayRewardsService::Initialize() {
    while (!RemoteConfigManager::Instance().HasCached()) co_await engine::NextFrame();
    if (!Singleton::FeatureConfig().GiveAwayRewards.IsEnabled()) co_return;
    RuntimeData::Instance().OpenResultScreenProgress.AddUIProgress(
        std::make_shared<TaskUIProgress>(1000, "ShowGiveAwayPopupUIProgress", [this] { return ShowOffer(); }));
    MessageBus::Instance().Subscribe(MessageBusType::SongStartUpdated, {this, &GiveAwayRewardsService::OnSongStart});
    MyFireBaseAnalytic::Instance().Whitelist.insert({EVENT_REWARD_POPUP, EVENT_REWARD_CLICK});
    isInitialized_ = true;
}

void GiveAwayRewardsService::OnSongStart(const Message&) const {
    if (!IsEnable()) return;
    ++Saved().CountSongStart;
    SaveSoon();
}

bool GiveAwayRewardsService::CanShowGiveAwayPopup() const {
    if (!IsEnable()) return false;
    const bool isChestNext =
        AdSongProgress::IsClaimable() && AdSongProgress::Data().CurrentWatched + 1 == RewardSongDataComponent().ads;
    GiveAwayRewardsData& data = Saved();
    if (data.CooldownDate) MendPastDate(*data.CooldownDate, engine::DateTime::Now());
    const bool isDue = data.CountSongStart >= (data.ShowedCount == 0 ? Config().TriggerPoint : Config().Repeat);
    const bool rests = data.CooldownDate && engine::DateTime::Now().Date() <= data.CooldownDate->Date();
    if (isChestNext || !isDue || rests || data.DeclineDayCount >= Config().MaxDeclineDays) return false;
    return !SongsToOffer().empty() || !ThemesToOffer().empty();
}

GiveAwayRewardsPopupModel GiveAwayRewardsService::GetGiveAwayRewardsPopupModel() {
    const SongPtr song = Choose(SongsToOffer(), Saved().LastSongIndex);
    const std::string theme = Choose(ThemesToOffer(), Saved().LastThemeIndex);
    GiveAwayRewardsPopupModel model;
    model.SubText = LocalizationData::Get(Config().IsFree ? "giveaway.free" : "giveaway.trial");
    model.ResultAction = [this, song, theme](bool wantsToPlay) { wantsToPlay ? Accept(song, theme) : Decline(); };
    if (song) {
        model.Title = TitleOf(*song);
        model.Analytic = {song->IdToString(), song->songName, {}};
        model.GetCoverImageAction = RewardModel::OfSong(song).GetCoverImageAction;
    } else if (!theme.empty()) {
        model.Title = LocalizationData::Get("giveaway.theme");
        model.Analytic.ThemeID = theme;
        model.GetCoverImageAction = [theme](engine::Image& image) { ShowThemeCover(theme, image); };
    }
    return model;
}

// A result that has shown something else already is left alone: the offer comes with the next one.
engine::Task<bool> GiveAwayRewardsService::ShowOffer() {
    const auto* result = engine::TheWorld().FindAny<ResultSceneController>();
    if (!CanShowGiveAwayPopup() || (result && result->HasShownPopup())) co_return true;
    const int acceptedBefore = Saved().ShowedCount;
    co_await ShowPopupAndWait(PopupID::GiveAwayRewardsPopup, GetGiveAwayRewardsPopupModel());
    co_return Saved().ShowedCount == acceptedBefore;
}

void GiveAwayRewardsService::Accept(SongPtr song, const std::string& theme) {
    PlayerDataService& player = PlayerDataService::Instance();
    const bool isFree = Config().IsFree;
    Saved().CountSongStart = 0;
    SetClosedOnce(false);
    ++Saved().ShowedCount;
    if (isFree && song) player.GetPlayerData().SetSongData(*song, false, UNLOCK_METHOD::GIVE_AWAY_REWARD);
    if (isFree && !theme.empty()) ThemeShop::SaveThemeLocally(theme);
    player.ForceSave(true);
    if (!theme.empty()) song = GlobalService::Instance().CurrentSongPlay();
    const char* playType = isFree ? "ss_progression_free" : "ss_progression_trial";
    if (song) StartPlay(song, {.from = "give_away_reward", .theme = theme, .playType = playType});
}

void GiveAwayRewardsService::Decline() {
    SetClosedOnce(!IsClosedOnce());
    const engine::DateTime now = engine::DateTime::Now();
    if (std::exchange(dayOfDeclines_, now.Date()) != now.Date()) countDecline_ = 0;
    if (IsClosedOnce() || ++countDecline_ < Config().MaxDeclinesPerday) return;
    Saved().CooldownDate = now;
    ++Saved().DeclineDayCount;
    SaveSoon();
}

void GiveAwayRewardsService::LogEventPopupOpen(const GiveAwayRewardsPopupModel::AnalyticData& offer) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(EVENT_REWARD_POPUP, ParametersOf(offer));
}

void GiveAwayRewardsService::LogEventPopupClick(const std::string& action,
                                                const GiveAwayRewardsPopupModel::AnalyticData& offer) {
    AnalyticsParameters parameters = ParametersOf(offer);
    parameters.Add("action", action);
    AnalyticsHelper::LogEventWithAccummulatedUpdate(EVENT_REWARD_CLICK, std::move(parameters));
}

}  // namespace game
