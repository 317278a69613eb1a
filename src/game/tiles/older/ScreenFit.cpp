// Components by which the older play scene fits screens that are not 9:16. Only data uses them.
#include "engine/draw/Screen.h"
#include "engine/scene/Entity.h"
#include "engine/ui/RectBox.h"

namespace game {
namespace {

constexpr float kUsualShape = 0.5625f;

float Shape() {
    const engine::Vec2 screen = engine::TheScreen().Size();
    return screen.x / screen.y;
}

}  // namespace

// Scales an effect with the width of the screen, and its depth likewise or the other way round.
class AutoScaleEffectWithScreenSize : public engine::Component {
public:
    bool scaleX = true, scaleZ = false, zFlowX = false;
    DESCRIBED(AutoScaleEffectWithScreenSize, scaleX, scaleZ, zFlowX)

private:
    void OnCreated() override {
        engine::Vec3 scale = Owner().LocalScale();
        const float wider = Shape() / kUsualShape;
        if (scaleX) scale.x *= wider;
        if (scaleZ) scale.z /= wider;
        else if (zFlowX) scale.z = scale.x;
        Owner().SetLocalScale(scale);
    }
};

// Stands lower on a screen that is wider for its height.
class MoveYByScreenRatio : public engine::Component {
public:
    DESCRIBED(MoveYByScreenRatio)

private:
    void OnCreated() override {
        constexpr float kDown = 100, kAlmostUsual = 0.99f;
        const float ratio = kUsualShape / Shape();
        if (ratio < kAlmostUsual) Owner().SetLocalPosition(Owner().LocalPosition() - engine::Vec3(0, kDown / ratio, 0));
    }
};

// Keeps the foot of a background that is as wide as the screen.
class ScaleBGByScreenRatio : public engine::Component {
public:
    int width = 10927;
    engine::Vec3 origin{0, 2527, 0};  // where it stands on a 9:16 screen
    DESCRIBED(ScaleBGByScreenRatio, width, origin)

private:
    void OnEnabled() override {
        const float usual = static_cast<float>(width) / kUsualShape,
                    now = std::floor(static_cast<float>(width) / Shape());
        Owner().SetLocalPosition(origin + engine::Vec3(0, (usual - now) / 2, 0));
    }
};

// Cuts a panel off at the same part of the screen.
class AutoScaleNUIPanel : public engine::Component {
public:
    engine::Ref<engine::RectBox> panel;  // none: the one beside it
    DESCRIBED(AutoScaleNUIPanel, panel)

private:
    void OnCreated() override {
        if (!panel) panel = engine::RectBox::Of(Owner());
        panel->SetHeight(panel->Height() * kUsualShape / Shape());
    }
};

}  // namespace game
