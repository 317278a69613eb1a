#include "game/ui/parts/FlyingRewards.h"

#include "engine/base/math/Random.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace game {
namespace {

using engine::Vec2;

constexpr float kBurstSeconds = 0.3f;

Vec2 OnScreen(const engine::Entity& object) {
    const engine::Canvas* canvas = engine::Canvas::Of(object);
    const engine::RectBox* box = engine::RectBox::Of(object);
    const engine::Vec3 center = box ? box->WorldCenter() : object.Position();
    return canvas ? canvas->ToScreen(center) : Vec2(center);
}

}  // namespace

// One flight, on a canvas of its own that goes when the last reward has arrived.
class FlyingRewards : public engine::Component {
public:
    void Begin(RewardFlight flight) {
        flight_ = std::move(flight);
        from_ = Local(*flight_.from);
        to_ = Local(*flight_.to);
        for (int i = 0; i < flight_.count; ++i) {
            engine::Entity& piece = engine::Create("Reward", &Owner());
            engine::RectBox::On(piece).SetSize(Vec2(flight_.size));
            engine::Image& image = piece.Add<engine::Image>();
            image.sprite = flight_.sprite;
            image.keepsAspect = true;
            image.takesTouches = false;
            const float angle = 2.4f * static_cast<float>(i);  // the golden angle spreads any number evenly
            bursts_.push_back(Vec2(std::cos(angle), std::sin(angle)) * flight_.spread *
                              engine::TheRandom().Float(0.45f, 1));
            Place(i);
        }
    }
    DESCRIBED(FlyingRewards)

private:
    Vec2 Local(const engine::Entity& object) const { return engine::Canvas::PointOn(Owner(), OnScreen(object)); }
    float WayOf(int index) const {
        return (age_ - kBurstSeconds - flight_.between * static_cast<float>(index)) / flight_.seconds;
    }
    void Place(int index) {
        const float burst = 1 - std::pow(1 - std::min(age_ / kBurstSeconds, 1.0f), 3.0f);
        const float way = std::clamp(WayOf(index), 0.0f, 1.0f);
        const Vec2 start = from_ + bursts_[static_cast<std::size_t>(index)] * burst;
        const Vec2 at(glm::mix(start.x, to_.x, way * way), glm::mix(start.y, to_.y, way * way * way));
        engine::Entity& piece = Owner().Child(static_cast<std::size_t>(index));
        piece.SetLocalPosition({at, 0});
        piece.SetLocalScale(engine::Vec3(burst * (1 - 0.25f * way)));
    }
    void OnFrame() override {
        age_ += engine::TheClock().unscaledDelta;
        if (flight_.to) to_ = Local(*flight_.to);
        for (int i = arrived_; i < flight_.count; ++i) Place(i);
        while (arrived_ < flight_.count && WayOf(arrived_) >= 1) {
            Owner().Child(static_cast<std::size_t>(arrived_++)).SetActive(false);
            if (flight_.onArrive) flight_.onArrive(arrived_ - 1);
        }
        if (arrived_ < flight_.count) return;
        const auto done = flight_.onDone;
        engine::Destroy(Owner());
        if (done) done();
    }

    RewardFlight flight_;
    Vec2 from_{0}, to_{0};
    std::vector<Vec2> bursts_;
    float age_ = 0;
    int arrived_ = 0;
};

void FlyRewards(RewardFlight flight) {
    if (!flight.from || !flight.to || flight.count <= 0) {
        if (flight.onDone) flight.onDone();
        return;
    }
    engine::Entity& layer = engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/kit/FlyingRewards"));
    engine::TheWorld().MakePersistent(layer);
    layer.Get<FlyingRewards>()->Begin(std::move(flight));
}

}  // namespace game
