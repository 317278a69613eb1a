#include "game/gameplay/engine/HitBoxes.h"

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

constexpr float kOffsetOfHeight = 0.5f * 0.8421f;
constexpr float kUsualScale = 1.5f;  // in tiles

struct ScaleHitBox {
    float max_scale_short = 0, max_scale_long = 0, loop_increase = 0;
    int hitbox_side = 0;
    DESCRIBED(ScaleHitBox, max_scale_short, max_scale_long, loop_increase, hitbox_side)
};

}  // namespace

void HitBoxes::ReadOptions() {
    const AbtestController& tests = AbtestController::Instance();
    if (tests.GetOptionAb("AB_HIT_BOX_TILE2") < 0) return;
    ScaleHitBox options{highestForShort_, highestForLong_, growth_, side_};
    if (const auto problems = engine::ReadJson(options, tests.GetDataOptionAb("AB_HIT_BOX_TILE2")); !problems.empty()) {
        return engine::LogWarning("AB_HIT_BOX_TILE2: " + ToText(problems));
    }
    highestForShort_ = options.max_scale_short;
    highestForLong_ = options.max_scale_long;
    growth_ = options.loop_increase;
    side_ = options.hitbox_side;
}

void HitBoxes::Calculate(float tileSizeX, float tileSizeY, int loop) {
    width = tileSizeX;
    const float tiles = kUsualScale + growth_ * static_cast<float>(loop);
    forLong.height = tileSizeY * std::min(tiles, highestForLong_);
    forShort.height = tileSizeY * std::min(tiles, highestForShort_);
    for (Box* box : {&forLong, &forShort}) {
        if (side_ == 2) box->offset = tileSizeY * kUsualScale * kOffsetOfHeight;
        else if (side_ == 1) box->offset = box->height * kOffsetOfHeight;
        else *box = {7.6f, 3.2f};
    }

    const auto& feature = Singleton::FeatureConfig().TileColliderSizeConfig;
    const DeveloperSwitches& tried = TheDeveloperSwitches();
    const bool configured = feature.IsEnabled();
    const float size = feature.Config().SizeYMultiplier;  // 0: it is not set
    const float factor = !configured ? tried.additionSize : size > 0 ? size : 1;
    const float raise = configured ? feature.Config().OffsetYAddition : tried.yOffset;
    for (Box* box : {&forLong, &forShort}) {
        box->height *= factor;
        box->offset += raise;
    }
}

}  // namespace game
