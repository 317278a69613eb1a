#pragma once
#include "engine/scene/Component.h"

namespace game {

class ReviveHeart;

// A row of hearts, which empties from its beginning.
class HeartGroup : public engine::Component {
public:
    engine::Ref<ReviveHeart> reviveHeartPrefab;

    void SetMax(int count);          // new ones, all filled
    void SetValue(int value) const;  // so many are left
    DESCRIBED(HeartGroup, reviveHeartPrefab, SetMax, SetValue)

private:
    std::vector<engine::Ref<ReviveHeart>> hearts_;
};

}  // namespace game
