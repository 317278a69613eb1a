#include "engine/scene/Component.h"
#include "engine/ui/RectBox.h"

namespace game {

using namespace engine;

// Shrinks an object with all that is in it where its parent is too low for it, as on a short phone with a banner.
class ScaleToParentHeight : public Component {
public:
    float overhang = 0;  // how far its parts reach above it, where the parent leaves room
    DESCRIBED(ScaleToParentHeight, overhang)

protected:
    void OnLateFrame() override {
        RectBox& box = RectBox::Need(Owner());
        const float room = RectBox::Need(*Owner().Parent()).Height();
        if (std::exchange(room_, room) == room) return;
        const float scale = std::clamp((room + overhang) / (box.Height() + overhang), 0.5f, 1.0f);
        Owner().SetLocalScale(Vec3(scale));
        box.SetAnchoredPosition({0, overhang * (1 - scale) / 2});
    }

private:
    float room_ = 0;
};

}  // namespace game
