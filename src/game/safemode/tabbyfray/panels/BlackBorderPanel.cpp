#include "game/safemode/tabbyfray/panels/BlackBorderPanel.h"

#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"

namespace game::tabbyfray {

void BlackBorderPanel::Slide(float top, float bottom, const engine::Delegate<void()>& after) {
    const auto slide = [this](const char* name, float y) {
        engine::RectBox& box = GetControl<engine::Image>(name)->Box();
        engine::TheTweens().Kill(box);
        return engine::SlideTo(box, {box.AnchoredPosition().x, y}, 1).SetEase(engine::Ease::Linear);
    };
    slide("topBlack", top);
    slide("bottomBlack", bottom).OnComplete(after);
}
void BlackBorderPanel::ShowMe() {
    Owner().SetActive(true);
    Slide(0, 0, {});
}
void BlackBorderPanel::BeforeHide(const engine::Delegate<void()>& callback) {
    constexpr float kHidden = 200;
    Slide(kHidden, -kHidden, {*this, [this, callback] {
                                  if (callback) callback();
                                  HideMe();
                              }});
}

}  // namespace game::tabbyfray
