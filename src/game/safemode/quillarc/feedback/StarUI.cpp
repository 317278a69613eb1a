/*
 * Switches a star between its two pictures, along with its glow, and gives it a short pop. The pop
 * does not change the won state, so callers use On as well.
 */
#include "game/safemode/quillarc/feedback/StarUI.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"

namespace game::quillarc {

void StarUI::On() {
    if (image) image->sprite = spriteOn;
    if (light) light->SetActive(true);
}
void StarUI::Off() {
    if (image) image->sprite = spriteOff;
    if (light) light->SetActive(false);
}
void StarUI::Bubble() {
    // Grows to 1.4 in 0.1 seconds, then settles in 0.05. It ends at a scale of 1, whatever the
    // scale was before.
    engine::ScaleTo(Owner(), 1.4f, 0.1).SetEase(engine::Ease::OutBack).OnComplete({*this, [this] {
                                                                                       engine::ScaleTo(Owner(), 1,
                                                                                                       0.05);
                                                                                   }});
}

}  // namespace game::quillarc
