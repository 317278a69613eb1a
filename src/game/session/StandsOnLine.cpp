#include "engine/base/math/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/ui/RectBox.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

// Keeps a box of the interface clear of the tile on the perfect line, wherever the player has put that line: anchors
// at its usual height, a quarter of the screen, go where it is.
class StandsOnLine : public engine::Component {
public:
    DESCRIBED(StandsOnLine)

private:
    static constexpr float kUsualHeight = 0.25f;
    void OnCreated() override {
        const engine::RectBox& box = engine::RectBox::Need(Owner());
        isFootOnLine_ = engine::NearlyEqual(box.AnchorMin().y, kUsualHeight);
        isHeadOnLine_ = engine::NearlyEqual(box.AnchorMax().y, kUsualHeight);
    }
    void OnEnabled() override { Follow(); }
    void OnFrame() override { Follow(); }
    void Follow() const {
        const GamePlayCore* core = GamePlayCore::GetInstance(false);
        if (!core || !core->perfectLine) return;
        const float height = core->cam->WorldToViewport(core->perfectLine->Position()).y;
        engine::RectBox& box = engine::RectBox::Need(Owner());
        engine::Vec2 min = box.AnchorMin(), max = box.AnchorMax();
        if (std::abs((isFootOnLine_ ? min : max).y - height) < 0.001f) return;
        if (isFootOnLine_) min.y = height;
        if (isHeadOnLine_) max.y = height;
        box.SetAnchors(min, max);
    }
    bool isFootOnLine_ = false, isHeadOnLine_ = false;
};

}  // namespace game
