#pragma once
#include "game/safemode/vellotap/menu/NumberToImage.h"
#include "game/safemode/vellotap/play/ScoreModel.h"

namespace game::vellotap {

// Shows score and combo during a play; a combo from five notes on.
class ScoreView final : public engine::Component {
public:
    engine::Ref<NumberToImage> _comboToImage, scoreText;
    engine::Ref<engine::Entity> _textCombo, _objCombo;

    void UpdateCombo(int combo);
    void UpdateScore(int score);
    DESCRIBED(ScoreView, _comboToImage, scoreText, _textCombo, _objCombo)

private:
    void OnFirstFrame() override;
    engine::Vec3 _localScale{1};
};

// Hands judged notes to the model, and what follows to the view.
class ScorePresenter {
public:
    ScorePresenter(std::shared_ptr<ScoreModel> m, engine::Ref<ScoreView> v) : model(std::move(m)), view(v) {}
    const std::shared_ptr<ScoreModel> model;
    const engine::Ref<ScoreView> view;
    void OnNoteHit(NoteResult result) const {
        model->RegisterHit(result);
        view->UpdateCombo(model->Combo);
        view->UpdateScore(model->Score);
    }
};

}  // namespace game::vellotap
