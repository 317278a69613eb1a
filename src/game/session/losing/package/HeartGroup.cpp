#include "game/session/losing/package/HeartGroup.h"

#include "game/session/losing/package/ReviveHeart.h"

namespace game {

void HeartGroup::SetMax(int count) {
    for (const auto& heart : std::exchange(hearts_, {})) engine::Destroy(heart->Owner());
    for (int i = 0; i < count; ++i) {
        engine::Entity& heart = engine::Copy(reviveHeartPrefab->Owner(), &Owner());
        heart.SetActive(true);
        hearts_.emplace_back(heart.Get<ReviveHeart>())->SetIsActive(true);
    }
}

void HeartGroup::SetValue(int value) const {
    int fromEnd = static_cast<int>(hearts_.size());
    for (const auto& heart : hearts_) heart->SetIsActive(fromEnd-- <= value);
}

}  // namespace game
