#include "game/safemode/vellotap/play/ScoreView.h"

#include "engine/motion/TweenValue.h"

namespace game::vellotap {

void ScoreView::OnFirstFrame() {
    _localScale = _comboToImage->Owner().LocalScale();
    _comboToImage->ShowNumber("0");
    scoreText->ShowNumber("0");
    _objCombo->SetActive(false);
}

void ScoreView::UpdateCombo(int combo) {
    constexpr int kShownFrom = 5;
    _objCombo->SetActive(combo >= kShownFrom);
    if (combo < kShownFrom) return;
    const auto pop = [](engine::Entity& object, engine::Vec3 scale) {
        engine::TheTweens().Kill(object);
        object.SetLocalScale(engine::Vec3(0));
        engine::ScaleTo(object, scale, 0.2);
    };
    if (_textCombo) pop(*_textCombo, engine::Vec3(1));
    pop(_comboToImage->Owner(), _localScale);
    _comboToImage->ShowNumber(std::to_string(combo));
}
void ScoreView::UpdateScore(int score) { scoreText->ShowNumber(std::to_string(score)); }

}  // namespace game::vellotap
