#include "engine/scene/Entity.h"
#include "engine/ui/RectBox.h"

namespace game {

// The row below the top bar, in which events show what they count. While it has something, the tabs begin lower.
class TopBarRow : public engine::Component {
public:
    engine::Ref<engine::RectBox> tabs;
    float height = 96;
    DESCRIBED(TopBarRow, tabs, height)

private:
    void OnLateFrame() override {
        MakeRoom(std::ranges::any_of(Owner().Children(), &engine::Entity::OwnActive));
    }
    void OnDisabled() override { MakeRoom(false); }  // a tab with a header of its own
    void MakeRoom(bool isUsed) {
        if (std::exchange(isUsed_, isUsed) == isUsed || !tabs) return;
        tabs->SetOffsets(tabs->OffsetMin(), {tabs->OffsetMax().x, isUsed ? -height : 0});
    }
    bool isUsed_ = false;
};

}  // namespace game
