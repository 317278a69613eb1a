#include "game/liveops/lavaquest/popups/LavaQuestPopupReward.h"

#include <nlohmann/json.hpp>
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/scene/World.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/popups/LavaQuestRewardRow.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"

namespace game {

void LavaQuestPopupReward::SetData(const engine::Any& data) {
    if (const auto* rewards = data.Find<LavaQuestPopupRewardData>()) _cachedRewardData = *rewards;
    if (_coins) {
        _coins->SetRewards(_cachedRewardData.Rewards);
        _coins->Owner().SetActive(_coins->Count() > 0);
    }
    for (const auto& song : std::exchange(_songs, {})) engine::Destroy(*song);
    if (!_songRewardItemPrefab || !_songContainer) return;
    for (const int id : _cachedRewardData.SongIds) {
        engine::Entity& song = engine::TheWorld().Copy(_songRewardItemPrefab->Owner(), _songContainer.Get());
        song.Get<GlobalItemRewardSongItem>()->SetData(id);
        _songs.push_back(song);
    }
}

double LavaQuestPopupReward::SpawnContent(double startTime) {
    double at = startTime;
    if (_coins) {
        _coins->PlayRewardSpawnAnimation(at);
        at += _rewardSpawnDelay * static_cast<double>(_coins->Count());
    }
    for (const auto& song : _songs) {
        StepIn(at, *song, song->GetOrAdd<engine::CanvasGroup>());
        at += _rewardSpawnDelay;
    }
    return at > startTime ? at - startTime - _rewardSpawnDelay + _animationDuration : 0;
}

// Amounts by kind, and the first song; a later amount of one kind takes the place of an earlier one.
std::string LavaQuestPopupReward::RewardText() const {
    engine::Json text = engine::Json::object();
    if (!_cachedRewardData.SongIds.empty()) text["song_reward"] = std::to_string(_cachedRewardData.SongIds.front());
    for (const LavaQuestRewardData& reward : _cachedRewardData.Rewards)
        text[engine::ToLower(engine::KeyToText(reward.RewardType))] = std::to_string(reward.Amount);
    return text.dump();
}

void LavaQuestPopupReward::OnClaimClicked() {
    if (_lavaQuestService) {
        const LavaQuestModel& model = _lavaQuestService->CurrentModel();
        _lavaQuestService->Analytic().LogRewardClaim(model.SessionId, model.CurrentMilestone, RewardText());
    }
    HidePopup();
}

}  // namespace game
