#include "game/gameplay/tiles/TileDebug.h"

#include "engine/draw/LineRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/scene/Assets.h"
#include "engine/space/BoxCollider.h"
#include "game/config/DeveloperSwitches.h"

namespace game {
namespace {

constexpr int kOrder = 20;  // above the tiles

template <class T>
engine::Ref<T> Add(engine::Entity& tile, const char* name) {
    T& added = engine::Create(name, &tile).template Add<T>();
    added.Owner().SetLocalPosition({0, 0, 0});
    added.sortingOrder = kOrder;
    return added;
}

}  // namespace

TileDebug* TileDebug::Of(engine::Entity& tile) {
    return TheDeveloperSwitches().isShowDebugLine ? &tile.GetOrAdd<TileDebug>() : nullptr;
}

void TileDebug::OnCreated() {
    line_ = Add<engine::LineRenderer>(Owner(), "DebugLine");
    line_->closed = true;
    line_->startWidth = line_->endWidth = 0.1f;
    for (auto* mark : {&hitDot_, &pointPerfect_}) {
        *mark = Add<engine::SpriteRenderer>(Owner(), mark == &hitDot_ ? "HitDot" : "PointPerfect");
        (*mark)->sprite = engine::TheAssets().Load<engine::Sprite>("pictures/light/spark");
    }
    hitDot_->SetEnabled(false);
    pointPerfect_->Owner().SetLocalPosition({0, 2.4f, 0});
    tileNumber_ = Add<engine::TextRenderer>(Owner(), "TileNumber");
    tileNumber_->style.size = 8;
    tileNumber_->style.weight = 800;
    tileNumber_->style.align = engine::TextAlign::Center;
}

void TileDebug::ShowBox(const engine::BoxCollider& box) {
    const engine::Vec2 half = box.Size() / 2.0f, middle = box.Offset();
    line_->points.clear();
    for (const engine::Vec2 corner : {engine::Vec2(-1, -1), {1, -1}, {1, 1}, {-1, 1}}) {
        line_->points.emplace_back(middle + half * corner, 0);
    }
}

void TileDebug::ShowNumber(int noteOrder) {
    tileNumber_->text = std::to_string(noteOrder);
    hitDot_->SetEnabled(false);
}

void TileDebug::ShowHit(engine::Vec3 place) {
    hitDot_->Owner().SetPosition(place);
    hitDot_->SetEnabled(true);
}

}  // namespace game
