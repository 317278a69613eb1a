#include "game/liveops/album/ArtistCollectionAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/analytics/SongEventHooks.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/screens/Scenes.h"
#include "game/liveops/album/IArtistCollectionManager.h"

namespace game {

namespace {

std::string GetterOf(CollectionSongType kind) {
    return "ArtistCollectionAnalytic." + std::to_string(static_cast<int>(kind));
}

}  // namespace

ArtistCollectionAnalytic::ArtistCollectionAnalytic(IArtistCollectionManager* manager) : _manager(manager) {
    MyFireBaseAnalytic::Instance().Whitelist.insert({STICKER_BOX_CLAIM, STICKER_ICON_CLICK, STICKER_ALBUM_SHOW,
                                                     STICKER_UNLOCK, STICKER_TUT_PU, STICKER_ALBUM_COMPLETE,
                                                     STICKER_EXCHANGE_DOUBLE, STICKER_INFO_VIEW, STICKER_PAGE_SCROLL,
                                                     STICKER_FEATURE_PU_SHOW});
}

void ArtistCollectionAnalytic::LogAccumulatedCountAndIsTut(const char* event, Texts extra) const {
    AnalyticsParameters parameters{{"is_tutorial", !(_manager && _manager->IsTutorialDone())}};
    for (const auto& [key, value] : extra) parameters[key] = value;
    AnalyticsHelper::LogEventWithAccummulatedUpdate(event, std::move(parameters));
}

void ArtistCollectionAnalytic::LogStickerBoxClaim(int count) const {
    LogAccumulatedCountAndIsTut(STICKER_BOX_CLAIM, {{"sticker_box_count", std::to_string(count)}});
}
void ArtistCollectionAnalytic::LogStickerIconClick() const { LogAccumulatedCountAndIsTut(STICKER_ICON_CLICK); }
void ArtistCollectionAnalytic::LogStickerAlbumShow(const std::string& albumName, const std::string& id) const {
    LogAccumulatedCountAndIsTut(STICKER_ALBUM_SHOW, {{"album_name", albumName}, {"album_id", id}});
}
void ArtistCollectionAnalytic::LogStickerUnlock(const std::string& stickerName) const {
    LogAccumulatedCountAndIsTut(STICKER_UNLOCK, {{"sticker_name", stickerName}});
}
void ArtistCollectionAnalytic::LogStickerTutPU() const { LogAccumulatedCountAndIsTut(STICKER_TUT_PU); }
void ArtistCollectionAnalytic::LogStickerAlbumComplete(const std::string& setName, const std::string& setId,
                                                       const std::string& reward, int rewardCount) const {
    LogAccumulatedCountAndIsTut(STICKER_ALBUM_COMPLETE, {{"sticker_album_name", setName},
                                                         {"sticker_album_id", setId},
                                                         {"collection_reward", reward},
                                                         {"collection_reward_count", std::to_string(rewardCount)}});
}
void ArtistCollectionAnalytic::LogStickerExchangeDouble(const std::string& stickerName) const {
    LogAccumulatedCountAndIsTut(STICKER_EXCHANGE_DOUBLE, {{"sticker_name", stickerName}});
}
void ArtistCollectionAnalytic::LogStickerInfoView(const std::string& stickerName) const {
    LogAccumulatedCountAndIsTut(STICKER_INFO_VIEW, {{"sticker_name", stickerName}});
}
void ArtistCollectionAnalytic::LogStickerPageScroll(const std::string& albumName) const {
    LogAccumulatedCountAndIsTut(STICKER_PAGE_SCROLL, {{"album_name", albumName}});
}
void ArtistCollectionAnalytic::LogStickerFeaturePuShow() const { LogAccumulatedCountAndIsTut(STICKER_FEATURE_PU_SHOW); }

void ArtistCollectionAnalytic::LogCollectionActiveUserProperty(bool isActive) {
    AnalyticsHelper::AddFirebaseUserProperties("collection_active", isActive ? "1" : "0");
}

void ArtistCollectionAnalytic::AddParamsForStickerCollection(CollectionSongType kind) {
    const auto tagsOf = [kind, manager = _manager]() -> AnalyticsParameters {
        if (kind == CollectionSongType::None) return {{"sticker_available", manager->IsEnable()}};
        const bool isMain = kind == CollectionSongType::Main;
        return {{"collection_song", std::string(isMain ? "collection_main_song" : "sticker_detail_song")}};
    };
    AnalyticsHelper::SongEngagementParamBuilder().AddToGetterList(GetterOf(kind), tagsOf);
    messages_.Clear();
    messages_.Add(MessageBusType::OnSceneLoaded, {self_, [this](const Message& message) { OnSceneLoad(message); }});
    messages_.Add(MessageBusType::SetSceneType, {self_, [this](const Message& message) { OnSetSceneType(message); }});
}

void ArtistCollectionAnalytic::RemoveParamsForStickerCollection(CollectionSongType kind) {
    AnalyticsHelper::SongEngagementParamBuilder().RemoveFromGetterList(GetterOf(kind));
}

void ArtistCollectionAnalytic::OnSceneLoad(const Message& message) const {
    const auto* scene = message.data.Find<Scenes>();
    if (!scene || (*scene != Scenes::MergeSceneUI_3 && *scene != Scenes::ResultUI)) return;
    RemoveParamsForStickerCollection(CollectionSongType::Main);
    RemoveParamsForStickerCollection(CollectionSongType::Detail);
}

void ArtistCollectionAnalytic::OnSetSceneType(const Message& message) const {
    const auto* tab = message.data.Find<MergeSceneType>();
    if (!tab || *tab == MergeSceneType::ARTIST_COLLECTION) return;
    RemoveParamsForStickerCollection(CollectionSongType::Detail);
    RemoveParamsForStickerCollection(CollectionSongType::Main);
}

}  // namespace game
