#pragma once
#include "engine/scene/Asset.h"

namespace game::tabbyfray {

struct CreateInfo {
    float createTime = 0;
    std::string spriteName;
    DESCRIBED(CreateInfo, createTime, spriteName)
};

// An older form of a level: what comes when.
class LevelCreate final : public engine::Asset {
public:
    std::vector<CreateInfo> createInfoList;
    DESCRIBED(LevelCreate, createInfoList)
};

}  // namespace game::tabbyfray
