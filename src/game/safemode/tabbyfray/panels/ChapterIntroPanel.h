#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game::tabbyfray {

// Shows the pages of the story.
class ChapterIntroPanel final : public BasePanel {
public:
    void ShowMe() override {}
    void HideMe() override {}
    void ClickBtn(std::string btnName) override;
    void EndWithBackKey(bool on) const { ShowControl("BtnEnd", on); }
    void UpdateCheck(bool is4, int num, const engine::Ref<engine::Sprite>& sprite);  // `num` of a strip, from 1
    void UpdateTextIntro(int id);
    DESCRIBED(ChapterIntroPanel)

private:
    void OnCreated() override;
    void ShowKind(bool one, bool strip, bool text);
    engine::Ref<engine::Entity> _check1, _check4;
    engine::Tween _colorTweenCore;
};

}  // namespace game::tabbyfray
