#include "game/session/bars/ProgessFriendPointInTile.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Settings.h"
#include "engine/web/HostMap.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/session/bars/ProgressScoreInGame.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/short/TileShort.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

// A player who is not signed in has no friends to pass.
bool IsPlayerId(const std::string& id) {
    return id.empty() || id == PlayerDataService::Instance().GetPlayerData().facebook_id;
}

}  // namespace

std::vector<InfoPlayerInSong> FriendsIn(const ConfigSongDataItem& song, bool isMultiplied) {
    LevelRankingService& ranking = LevelRankingService::Instance();
    if (!ranking.IsInit()) return {};
    std::vector<InfoPlayerInSong> friends = ranking.infoAllSong.GetListPlayerBySongId(song.GetCorrectSongId());
    for (InfoPlayerInSong& one : friends) one.score = isMultiplied ? one.scoreMult : one.score;
    std::ranges::reverse(friends);
    return friends;
}

void ProgessFriendPointInTile::OnInitFriendCtrl() {
    OnDisabled();
    tileIndexCheck_ = 0;
    bannerIndex_.reset();
    markedTile_.reset();
    if (bannerFriend) bannerFriend->Owner().SetActive(false);
    if (GlobalService::Instance().playmode != GAME_PLAY_MODE::NORMAL) return;
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    const bool isMultiplied = MultiplierSystem::Instance().IsUsingMultiplier();
    if (song && listPlayer.empty()) listPlayer = FriendsIn(*song, isMultiplied);
    PrepareList(record ? (isMultiplied ? record->scoreMult : record->score) : 0);
    OnScoreChange(TheCounter().score);
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnTile_Setup, {this, &ProgessFriendPointInTile::OnTileSetup});
    Listen(core, core.OnTileHit_PointerDown, {this, &ProgessFriendPointInTile::OnTileHit});
    Listen(IncreaseScoreInGame::OnScoreChange(), {this, &ProgessFriendPointInTile::OnScoreChange});
    Listen(TileStart::onStartInCheckPoint(), {this, &ProgessFriendPointInTile::OnStartFromCheckPoint});
}

// Marks too close to each other are left out.
void ProgessFriendPointInTile::PrepareList(int highScore) {
    int before = 0;
    std::erase_if(listPlayer, [&](const InfoPlayerInSong& entry) {
        const int last = std::exchange(before, entry.score);
        return entry.score < MIN_SCORE_TO_SHOW || entry.score - last < SCORE_FOR_ADD_TO_NOTE;
    });
    if (listPlayer.empty() && highScore >= MIN_SCORE_TO_SHOW) listPlayer.push_back({{}, {}, highScore});
    for (const InfoPlayerInSong& entry : listPlayer) FetchAvatar(entry.player_id);
}

engine::Task<> ProgessFriendPointInTile::FetchAvatar(std::string id) {
    const std::string host = engine::TheSettings().Text("social.pictures");
    if (IsPlayerId(id)) {
        const std::string own = PlayerDataService::Instance().GetPlayerData().avatarId;
        avatars_[id] = ResourcesManager::GetAvatar(own);
        if (!avatars_[id]) avatars_[id] = co_await AddressableAssetsDatabase::GetAvatar(own);
    } else if (!host.empty()) {
        avatars_[id] = co_await ImageFactory::Load(host + "/" + engine::EscapeUrl(id) + "/picture?type=normal");
    }
    if (bannerFriend && bannerFriend->currId == id) bannerFriend->AddAvatar(AvatarOf(id));
}

engine::Ref<engine::Sprite> ProgessFriendPointInTile::AvatarOf(const std::string& id) const {
    const auto found = avatars_.find(id);
    return found == avatars_.end() || !found->second ? avatarDefault : found->second;
}

void ProgessFriendPointInTile::OnTileSetup(TileBase& tile) {
    auto* shortTile = dynamic_cast<TileShort*>(&tile);
    if (!shortTile || !shortTile->avtRer || tileIndexCheck_ >= listPlayer.size()) return;
    const InfoPlayerInSong& entry = listPlayer[tileIndexCheck_];
    if (entry.score > TheCounter().score + SCORE_FOR_ADD_TO_NOTE) return;
    const bool isBest = IsPlayerId(entry.player_id) && ConfigManager::Instance().GameConfigsFrb().activeBestScore;
    engine::SpriteRenderer& mark = *shortTile->avtRer;
    mark.sprite = isBest ? bestScore : AvatarOf(entry.player_id);
    const engine::Vec2 size = mark.sprite ? mark.sprite->Size() : engine::Vec2(1);
    mark.Owner().SetLocalScale(isBest ? engine::Vec3(0.8f, 0.8f, 1) : engine::Vec3(1 / size.x, 1 / size.y, 1));
    mark.Owner().SetActive(true);
    if (shortTile->objTileLine) shortTile->objTileLine->SetActive(false);
    markedTile_ = tile.globalIndex;
    ++tileIndexCheck_;
}

void ProgessFriendPointInTile::OnTileHit(TileBase& tile, engine::Vec3) {
    if (markedTile_ == tile.globalIndex) AudioEffectManager::Instance().PlayEffectAddAvatar();
}

void ProgessFriendPointInTile::OnScoreChange(int score) {
    if (!bannerFriend ||
        (bannerIndex_ && (*bannerIndex_ >= listPlayer.size() || score < listPlayer[*bannerIndex_].score))) {
        return;
    }
    bannerIndex_ = bannerIndex_ ? *bannerIndex_ + 1 : 0;
    if (*bannerIndex_ >= listPlayer.size()) return;
    const InfoPlayerInSong& next = listPlayer[*bannerIndex_];
    bannerFriend->Init(next.player_id, next.player_name, next.score);
    bannerFriend->AddAvatar(AvatarOf(next.player_id));
}

void ProgessFriendPointInTile::OnStartFromCheckPoint(int, int score) {
    while (tileIndexCheck_ < listPlayer.size() && listPlayer[tileIndexCheck_].score < score) ++tileIndexCheck_;
}

}  // namespace game
