#include "game/songlists/suggestions/SongPromotionPopupService.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/web/WebRequest.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/home/HomeHelpers.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/NavigateData.h"
#include "game/kit/screens/Scenes.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songs/SongTitle.h"
#include "game/songs/covers/SongCovers.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/PopupID.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* DATA_KEY = "SongPromotionPopupData";
constexpr const char* EVENT_SHOW = "promotion_pu_show";
constexpr const char* EVENT_CLICK = "promotion_pu_click";
constexpr std::array VIDEO_EXTENSIONS{".mp4", ".webm", ".mov"};
constexpr const char* kVideoFile = "SongPromotionPopupVideo";  // one file serves all campaigns
constexpr int kPriority = 100;

const auto& Promotion() { return Singleton::FeatureConfig().SongPromotionPopupConfig; }

// The whole video, so that the popup need not wait for it: on a slow network that takes longer than anybody looks at an
// empty screen. Empty when it does not come.
Task<std::string> FetchVideo(std::string url) {
    const std::string file = FileUtilities::GetWritablePath(kVideoFile);
    const WebRequestRef request = WebRequest::Get(std::move(url));
    request->SaveTo(file);
    co_await request->Send();
    co_return request->Succeeded() ? file : "";
}

void PlayPromoted(const SongPtr& song) {
    GlobalService::Instance().CurrentSongPlayType = "promotion_popup";
    StartPlay(song);
}

void HandleSong(const SongPtr& song) {
    if (!song) return;
    if (!PlayRoad::NeedsVideo(*song)) return PlayPromoted(song);
    SongVideoUnlock::Instance().Ask({.song = song,
                                     .placement = "song_promotion_popup",
                                     .fromScene = "SongPromotionPopupUnlockSongWithVideo",
                                     .unlockMethod = UNLOCK_METHOD::PROMOTION_POPUP,
                                     .play = &PlayPromoted});
}

}  // namespace

void SongPromotionPopupAnalytic::LogShow() { AnalyticsHelper::LogEventWithAccummulatedUpdate(EVENT_SHOW, {}); }

void SongPromotionPopupAnalytic::LogClick(const std::string& action) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(EVENT_CLICK, {{"action", action}});
}

bool SongPromotionPopupInstaller::CanInstall() const { return Promotion().IsEnabled(); }

void SongPromotionPopupInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.RegisterEntryPoint<SongPromotionPopupService>();
}

void SongPromotionPopupService::Start() {
    MyFireBaseAnalytic::Instance().Whitelist.insert({EVENT_SHOW, EVENT_CLICK});
    if (const auto saved = GenericSaveLoad::LoadSavedObject<SongPromotionPopupModel>(DATA_KEY)) model_ = *saved;
    // A visit to the small games creates this service anew, but is no new start of the game.
    static const PerRun<bool> isCounted;
    if (!std::exchange(*isCounted, true)) {
        ++model_.AppOpenCount;
        Save();
    }
    messages_.Add(MessageBusType::SplashSceneClose, [this](const Message&) {
        if (!showAttempt_) TryShowPopupAsync(showAttempt_.emplace().Token());
    });
    messages_.Add(MessageBusType::LoadToGameplay, [this](const Message&) {
        if (showAttempt_) showAttempt_->Cancel();
    });
}

void SongPromotionPopupService::Dispose() {
    messages_.Clear();
    if (showAttempt_) showAttempt_->Cancel();
}

void SongPromotionPopupService::Save() const { GenericSaveLoad::SaveObjectToFile(model_, DATA_KEY); }

// ---------------------------------------------------------------- whether it is due

bool SongPromotionPopupService::ShouldShowByReOpen(const SongPromotionPopupConfig& config) const {
    if (config.ReOpenTrigger <= 0) return false;
    if (model_.LastPopupShownCount < 1) return model_.AppOpenCount >= config.ReOpenTrigger;
    return config.ReOpenInterval >= 1 && model_.AppOpenCount - model_.LastPopupShownCount >= config.ReOpenInterval;
}

bool SongPromotionPopupService::HasExtension(std::string_view url, std::string_view extension) {
    return ToLower(url.substr(0, url.find('?'))).ends_with(extension);
}

SongPtr SongPromotionPopupService::ResolveSong(const std::string& id) {
    const std::optional<int> number = ParseNumber<int>(id);
    if (!number) return nullptr;
    if (SongPtr song = CatalogueSong(*number)) return song;
    const SongList& others = ConfigManager::Instance().listSongsofOtherCountry;
    const auto found = std::ranges::find(others, *number, &ConfigSongDataItem::id);
    return found == others.end() ? nullptr : *found;
}

bool SongPromotionPopupService::IsDestinationValid(const std::string& destination, const std::string& id) {
    if (destination == "request") return true;
    if (id.empty()) return false;
    const ConfigManager& config = ConfigManager::Instance();
    if (destination == "song") return ResolveSong(id) != nullptr;
    if (destination == "album") return config.configSongPack && config.configSongPack->GetPackById(id);
    if (destination == "difficulty") return ParseDifficultyState(id).has_value();
    if (destination == "genre") {
        return std::ranges::any_of(DiscoveryExtension::Genres(),
                                   [&](const GenreDataModel& one) { return SameInAnyCase(one.genre, id); });
    }
    if (destination != "category" || !config.configSongData() || UGUI_Home::AreTabsHidden()) return false;
    return std::ranges::any_of(config.configSongData()->GetFilterSongTab(),
                               [&](const auto& tab) { return SameInAnyCase(tab.first, id); });
}

Task<> SongPromotionPopupService::TryShowPopupAsync(CancelToken) {
    const SongPromotionPopupConfig config = Promotion().Config();
    if (!PlayerDataService::Instance().IsTutorialDone() || !Promotion().IsEnabled() || !ShouldShowByReOpen(config))
        co_return;
    const bool wasExplored = config.CoverUrl == model_.ExploredCoverUrl &&
                             config.Destination == model_.ExploredDestination && config.Id == model_.ExploredId;
    if (wasExplored || config.CoverUrl.empty() || !IsDestinationValid(config.Destination, config.Id)) co_return;

    SongPromotionPopupContext context;
    context.Service = this;
    context.Destination = config.Destination;
    context.Id = config.Id;
    if (config.Destination == "song") {
        const SongPtr song = ResolveSong(config.Id);
        context.Name = TitleOf(*song);
        context.IsAdsUnlockSong = PlayRoad::NeedsVideo(*song);
    } else if (config.Destination == "album") {
        context.Name = TitleOf(*ConfigManager::Instance().configSongPack->GetPackById(config.Id));
    }
    const auto isKind = [&](std::string_view extension) { return HasExtension(config.CoverUrl, extension); };
    if (isKind(".json")) {
        const WebRequestRef request = WebRequest::Get(config.CoverUrl);
        co_await request->Send();
        if (request->Succeeded()) context.LottieJson = request->Text();
    } else if (std::ranges::any_of(VIDEO_EXTENSIONS, isKind)) {
        context.VideoFile = co_await FetchVideo(config.CoverUrl);
    } else {
        context.Cover = (co_await LoadCover(config.CoverUrl)).sprite;
    }
    if (!context.Cover && context.VideoFile.empty() && context.LottieJson.empty())
        co_return;  // the next run tries again

    // The splash screen may still be leaving, and a song may have begun while the picture came. Over the settings or
    // another screen nobody would see where the popup's button leads.
    co_await Until(&QuietScreen::IsUncovered);
    const PopupAnswer answer =
        co_await SV_Root::Instance().LoadPopup(PopupID::SongPromotionPopup, context, true, kPriority);
    if (answer == PopupAnswer::Refused) co_return;  // the next run tries again
    model_.LastPopupShownCount = model_.AppOpenCount;
    model_.LastShownCoverUrl = config.CoverUrl;
    Save();
}

// ---------------------------------------------------------------- its button

void SongPromotionPopupService::OnExploreClicked(const std::string& destination, const std::string& id) {
    model_.ExploredCoverUrl = model_.LastShownCoverUrl;
    model_.ExploredDestination = destination;
    model_.ExploredId = id;
    Save();
    if (destination == "song") {
        HandleSong(ResolveSong(id));
    } else if (destination == "request") {
        SceneManager::OpenPopup(Scenes::RequestSongPopup);
    } else if (destination == "category") {
        OpenOnTab(MergeSceneType::HOME, MessageBusType::ChangeTabCategory, DiscoveryExtension::UppercaseFirst(id));
    } else if (destination == "album" || destination == "difficulty" || destination == "genre") {
        MessageBus::Announce({MessageBusType::NavigateDiscoveryTarget, DiscoveryNavigationRequest{destination, id}});
    }
}

}  // namespace game
