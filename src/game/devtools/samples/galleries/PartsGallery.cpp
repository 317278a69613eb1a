#include "engine/draw/Sprite.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "engine/ui/RectBox.h"
#include "game/ui/widgets/ScaleAnimBar.h"
#include "game/ui/widgets/SimpleItemUI.h"

namespace game {

using namespace engine;

// Fills the rows of the scene samples/gallery-parts, and moves the line under its tabs.
class PartsGallery : public Component {
public:
    std::vector<Ref<SimpleItemUI>> rows;
    Ref<ScaleAnimBar> bar;
    std::vector<Ref<RectBox>> tabs;
    void Choose(int tab) { bar->PlayAnim(Vec2(tabs.at(static_cast<std::size_t>(tab))->Owner().LocalPosition())); }
    DESCRIBED(PartsGallery, rows, bar, tabs, Choose)

private:
    void OnFirstFrame() override {
        const Ref<Sprite> coin = TheAssets().Load<Sprite>("pictures/marks/coin");
        for (int number = 0; const Ref<SimpleItemUI>& row : rows) {
            row->UpdateData(number, "Coins", number ? "From a finished song" : "", coin);
            ++number;
        }
    }
};

}  // namespace game
