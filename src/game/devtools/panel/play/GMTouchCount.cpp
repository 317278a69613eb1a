#include "game/devtools/panel/play/GMTouchCount.h"

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

namespace game {

void GMTouchCount::OnFrame() {
    const std::vector<engine::Touch>& touches = engine::TheInput().Touches();
    count->text = std::to_string(touches.size());
    for (std::size_t i = 0; i < touchImgImages.size(); ++i) {
        engine::Entity& mark = *touchImgImages[i];
        mark.SetActive(i < touches.size());
        if (i < touches.size()) mark.SetLocalPosition({engine::Canvas::PointOn(Owner(), touches[i].position), 0});
    }
}

}  // namespace game
