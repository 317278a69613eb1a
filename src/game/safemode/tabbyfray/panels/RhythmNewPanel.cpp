#include "game/safemode/tabbyfray/panels/RhythmNewPanel.h"

#include "engine/motion/animators/Animator.h"
#include "engine/ui/Image.h"
#include "game/safemode/tabbyfray/beat/RhythmNewMgr.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

RhythmNote* RhythmNewPanel::Note() const {
    const auto* image = GetControl<engine::Image>("RhythmNote");
    return image ? image->Owner().Get<RhythmNote>() : nullptr;
}
void RhythmNewPanel::MoveNote(float part) {
    auto* image = GetControl<engine::Image>("RhythmNote");
    if (!image || !startPoint || !endPoint) return;
    const engine::Vec2 from = startPoint->AnchoredPosition(), to = endPoint->AnchoredPosition();
    image->Box().SetAnchoredPosition(from + (to - from) * part);
}
void RhythmNewPanel::Attach(const std::string& name) {
    ShowControl(name, true);
    const auto* image = GetControl<engine::Image>(name);
    if (auto* animator = image ? image->Owner().Get<engine::Animator>() : nullptr) animator->SetTrigger("Attach");
}
void RhythmNewPanel::ShowMeme() {
    Attach("memeLeft");
    Attach("memeRight");
    MusicMgr::Instance().PlaySound("popo");
}
void RhythmNewPanel::HideMeme(const engine::Delegate<void(engine::Image&)>& callBack) {
    for (int i = 1; i <= RhythmNewMgr::TAP_NUMS; ++i) ShowControl("imgMeme" + std::to_string(i), false);
    if (!callBack) return;
    if (auto* meme = GetControl<engine::Image>("meme")) callBack(*meme);
}
void RhythmNewPanel::PlayMeme(int index) { Attach("imgMeme" + std::to_string(index + 1)); }

}  // namespace game::tabbyfray
