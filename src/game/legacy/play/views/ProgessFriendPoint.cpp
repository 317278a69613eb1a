#include "game/legacy/play/views/ProgessFriendPoint.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/web/HostMap.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/legacy/play/tiles/NoteBase.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/session/bars/ProgessFriendPointInTile.h"
#include "game/session/bars/ProgressScoreInGame.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

const GameConfigModel& Config() { return ConfigManager::Instance().GameConfigs(); }

bool IsPlayer(const InfoPlayerInSong& entry) {
    return entry.player_id.empty() || entry.player_id == PlayerDataService::Instance().GetPlayerData().facebook_id;
}

// Whose scores are worth a mark.
std::vector<InfoPlayerInSong> RivalsInSong() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const bool isMultiplied = MultiplierSystem::Instance().IsUsingMultiplier();
    const int least = Config().minScoreForShow;
    std::vector<InfoPlayerInSong> rivals = FriendsIn(*song, isMultiplied);
    std::erase_if(rivals, [least](const InfoPlayerInSong& entry) { return entry.score < least; });
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    const int best = !record ? 0 : isMultiplied ? record->scoreMult : record->score;
    if (rivals.empty() && best >= least) rivals.push_back({{}, {}, best});
    return rivals;
}

}  // namespace

bool ProgessFriendPoint::CheckNeedShow() {
    if (Config().defaultAbFriendInGame != -1) return Config().defaultAbFriendInGame != 0;
    engine::Preferences& kept = engine::ThePreferences();
    if (!kept.Has(AB_ADDFRIEND_AVATAR_IN_GAMEPLAY)) {
        kept.SetInt(AB_ADDFRIEND_AVATAR_IN_GAMEPLAY, engine::TheRandom().Int(0, 100) > 49);
    }
    return kept.Int(AB_ADDFRIEND_AVATAR_IN_GAMEPLAY) != 0;
}

void ProgessFriendPoint::Init() {
    listPlayerRankingForAddToNotes_ = CheckNeedShow() ? RivalsInSong() : std::vector<InfoPlayerInSong>();
    indexCheck_ = indexprogress_ = 0;
    lastMarked_.reset();
    for (const InfoPlayerInSong& entry : listPlayerRankingForAddToNotes_) {
        if (!IsPlayer(entry)) DowloadAvatarAndCache(entry.player_id);
    }
    ShowProgessOnGameplay();
}

engine::Task<> ProgessFriendPoint::DowloadAvatarAndCache(std::string id) {
    const std::string host = engine::TheSettings().Text("social.pictures");
    if (host.empty() || cacheAvatar_.contains(id)) co_return;
    const auto picture = co_await ImageFactory::Load(host + "/" + engine::EscapeUrl(id) + "/picture?type=normal");
    if (!picture) co_return;
    cacheAvatar_[id] = picture;
    if (progressScore->currId == id) progressScore->AddAvatar(picture);
}

engine::Ref<engine::Sprite> ProgessFriendPoint::AvatarOf(const InfoPlayerInSong& entry) const {
    if (IsPlayer(entry)) return meScore;
    const auto known = cacheAvatar_.find(entry.player_id);
    return known == cacheAvatar_.end() || !known->second ? avatarDefault : known->second;
}

void ProgessFriendPoint::ShowProgessOnGameplay() const {
    const bool isShown = !listPlayerRankingForAddToNotes_.empty() && Config().isShowProgressScoreInGame;
    progressScore->Owner().SetActive(isShown);
    if (!isShown) return;
    const InfoPlayerInSong& entry = listPlayerRankingForAddToNotes_[indexprogress_];
    progressScore->Init(entry.player_id, entry.player_name, entry.score);
    progressScore->AddAvatar(AvatarOf(entry));
}

// The last rival stays on the screen, even when beaten.
void ProgessFriendPoint::UpdateProgress() {
    const auto& rivals = listPlayerRankingForAddToNotes_;
    const int score = TheCounter().GetQuantity(Counter::KeyScore);
    const std::size_t before = indexprogress_;
    while (indexprogress_ + 1 < rivals.size() && score >= rivals[indexprogress_].score) ++indexprogress_;
    if (indexprogress_ != before) ShowProgessOnGameplay();
}

// Friends who follow each other closely share a mark.
void ProgessFriendPoint::GetFriendToShow(NoteBase& note) {
    constexpr float kWidth = 1.56f;
    if (indexCheck_ >= listPlayerRankingForAddToNotes_.size() || !note.addAvatar) return;
    const InfoPlayerInSong& entry = listPlayerRankingForAddToNotes_[indexCheck_];
    if (TheCounter().GetQuantity(Counter::KeyScore) + Config().scoreRangeForShowFriend < entry.score) return;
    ++indexCheck_;
    if (!IsPlayer(entry)) {
        if (lastMarked_ && note.globalIndex < *lastMarked_ + Config().tilesRangeForShowNextFriend) return;
        lastMarked_ = note.globalIndex;
    }
    const engine::Ref<engine::Sprite> picture = AvatarOf(entry);
    note.addAvatar->sprite = picture;
    note.addAvatar->Owner().SetLocalScale({engine::Vec2(kWidth / picture->Size().x), 1});
    note.addAvatar->Owner().SetActive(true);
}

}  // namespace game
