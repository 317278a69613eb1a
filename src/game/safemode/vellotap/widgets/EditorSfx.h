#pragma once
#include "engine/ui/Label.h"

namespace game::vellotap {

// Sets the sounds of hits: on or off, and how loud.
class EditorSfx final : public engine::Component {
public:
    engine::Ref<engine::Label> _txtBtnEnable, _txtVolume;
    void ClickBtnEnable();
    void ClickBtnDecreaseVolume() { ChangeVolume(-0.1f); }
    void ClickBtnIncreaseVolume() { ChangeVolume(0.1f); }
    DESCRIBED(EditorSfx, _txtBtnEnable, _txtVolume, ClickBtnEnable, ClickBtnDecreaseVolume, ClickBtnIncreaseVolume)

private:
    void OnFirstFrame() override { ShowChoice(); }
    void ChangeVolume(float by);
    void Keep() const;
    void ShowChoice() const;
};

}  // namespace game::vellotap
