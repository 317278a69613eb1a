#include "game/result/extras/ResultSongShardSystem.h"

#include "engine/base/text/Format.h"
#include "engine/particles/Particles.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Slider.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/discovery/older/ShardSongs.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

using namespace engine;

namespace {

int& Shards() { return PlayerDataService::Instance().GetPlayerData().SyncLocalData().CurrentSongShard; }

TweenOf<float> SlideTo(Slider& bar, float value) {
    TheTweens().Kill(bar);
    return {bar, [&] { return bar.Value(); }, [&](const float& now) { bar.Set(now); }, value, 1};
}

SongPtr FullRecord(const SongPtr& song) {
    const SongPtr full = ConfigManager::Instance().Summary().GetSongDataItem(song->id);
    return full ? full : song;
}

}  // namespace

ResultSongShardSystem::ResultSongShardSystem(ResultSongShardComponent component, int index)
    : view_(std::move(component)),
      meIndex(static_cast<std::size_t>(index)),
      unlockShard(ABTestManager::ABTestNextEvolution().unlockShard) {
    view_.sldInUnlock->most = static_cast<float>(unlockShard);
    for (const Ref<Slider>& row : view_.sliderSongShards) row->most = view_.sldInUnlock->most;
    ShowCount(Shards());
    Row().Owner().SetActive(true);
}

ResultSongShardSystem::~ResultSongShardSystem() {
    for (const Ref<Slider>& bar : {view_.sliderSongShards.at(meIndex), view_.sldInUnlock}) {
        if (bar) TheTweens().Kill(*bar);
    }
}

void ResultSongShardSystem::SaveSong() {
    if (Shards() < unlockShard) return;
    songData = nullptr;
    PlayerDataService& player = PlayerDataService::Instance();
    SongList candidates = ShardSongs();
    std::erase_if(candidates,
                  [&](const SongPtr& song) { return player.GetPlayerData().song_buy.Has(song->IdToString()); });
    if (candidates.empty()) return;
    songData = TheRandom().Pick(candidates);
    AnalyticsHelper::LogSongShardUnlock();
    player.UnlockWithShard(*songData);
    Shards() -= unlockShard;
    player.Save();
}

void ResultSongShardSystem::UpdateProgress(ProgressPlace place) {
    if (place == ProgressPlace::UnlockPopup) {
        Slider& bar = *view_.sldInUnlock;
        SlideTo(bar, bar.most).OnComplete({bar, [this] { OnProgressUnlockDone(); }});
        return;
    }
    const int shown = songData ? unlockShard : Shards();
    TweenOf<float> filling = SlideTo(Row(), static_cast<float>(shown));
    if (songData) filling.OnComplete({Row(), [this] { ShowUnlockPopup(); }});
    ShowCount(shown);
}

void ResultSongShardSystem::ShowUnlockPopup() {
    view_.imgShard->color.a = 1;
    view_.imgSongClaim->Owner().SetActive(false);
    view_.btnClaim->SetActive(false);
    view_.PopupUnlock->SetActive(true);
    view_.sldInUnlock->Owner().SetActive(true);
    UpdateProgress(ProgressPlace::UnlockPopup);
}

void ResultSongShardSystem::OnProgressUnlockDone() const {
    if (!songData) return;
    FadeTo(*view_.imgShard, 0, 0.4);
    view_.vfxBroken->Restart();
    Entity& cover = view_.imgSongClaim->Owner();
    cover.SetActive(true);
    cover.Get<LoadWebImage>()->defaultSprite = SongCover::BuiltIn(*songData);
    cover.Get<LoadWebImage>()->ForceUpdateImgUrl(songData->squareCover);
    ScaleTo(cover, 1.0f, 0.2).From(Vec3(0)).SetEase(Ease::OutBack);
    view_.txtSongClaim->SetText(TitleOf(*songData));
    view_.txtArtist->SetText(ArtistOf(*songData));
    view_.btnClaim->SetActive(true);
    view_.sldInUnlock->Owner().SetActive(false);
    Row().Set(static_cast<float>(Shards()));
    ShowCount(Shards());
}

void ResultSongShardSystem::ShowCount(int shards) const {
    view_.txtProgress1st.at(meIndex)->SetText(Format("{0}/{1}", shards, unlockShard));
}

void ResultSongShardSystem::OnClickPlay() const {
    GlobalService& session = GlobalService::Instance();
    session.SongShardPlayCache = nullptr;
    if (!songData || GlobalService::CheckConditionPlaySongWithJapan()) return;
    session.SongShardPlayCache = FullRecord(songData);
    session.isPlayNewSongShard = true;
}

void ResultSongShardSystem::LogSongPlayUnique() const {
    if (!songData) return;
    const SongPtr song = FullRecord(songData);
    AnalyticsHelper::LogSongReplay3StarsMM(*song);
    AnalyticsHelper::LogSongStartUnique(true, *song);
    if (ConfigManager::Instance().CurrentSceneType() == MergeSceneType::HOME) {
        AnalyticsHelper::LogSongReplayMM(true, song->indexSong, *song);
    }
}

}  // namespace game
