#include "game/legacy/play/views/ProgessFriendPoint.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/legacy/play/tiles/NoteBase.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/session/bars/ProgressScoreInGame.h"

namespace game {
namespace {

const GameConfigModel& Config() { return ConfigManager::Instance().GameConfigs(); }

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
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const auto record = CheckNeedShow() ? PlayerDataService::Instance().GetSongData(song.get()) : nullptr;
    const int best = !record ? 0 : MultiplierSystem::Instance().IsUsingMultiplier() ? record->scoreMult : record->score;
    hightScore_ = best < Config().minScoreForShow ? 0 : best;
    if (hightScore_ == 0) return progressScore->Owner().SetActive(false);
    progressScore->Init({}, {}, hightScore_);
    progressScore->AddAvatar(meScore);
}

void ProgessFriendPoint::GetFriendToShow(NoteBase& note) {
    constexpr float kWidth = 1.56f;
    const int score = TheCounter().GetQuantity(Counter::KeyScore);
    if (hightScore_ < 1 || !note.addAvatar || score + Config().scoreRangeForShowFriend < hightScore_) return;
    note.addAvatar->sprite = meScore;
    note.addAvatar->Owner().SetLocalScale({engine::Vec2(kWidth / meScore->Size().x), 1});
    note.addAvatar->Owner().SetActive(true);
    hightScore_ = 0;
}

}  // namespace game
