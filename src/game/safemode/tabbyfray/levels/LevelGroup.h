#pragma once
#include "engine/scene/Asset.h"

namespace game::tabbyfray {

// What comes when the hero is two steps away from a place.
struct LevelStep {
    std::int32_t stepIndex = 0;
    engine::Ref<engine::Entity> monster;
    engine::Vec2 Offset{5, 0};
    bool isEnd = false;
    DESCRIBED(LevelStep, stepIndex, monster, Offset, isEnd)
};

// Who comes in a level, in the order of their steps. Its file's name decides what the level teaches.
class LevelGroup final : public engine::Asset {
public:
    std::vector<LevelStep> levelSteps;
    std::string Name() const { return Path().substr(Path().rfind('/') + 1); }
    DESCRIBED(LevelGroup, levelSteps)
};

}  // namespace game::tabbyfray
