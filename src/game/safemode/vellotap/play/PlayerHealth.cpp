#include "game/safemode/vellotap/play/PlayerHealth.h"

#include "game/safemode/vellotap/play/PlayerHealthView.h"

namespace game::vellotap {

PlayerHealthPresenter::PlayerHealthPresenter(std::shared_ptr<PlayerHealthModel> model,
                                             engine::Ref<PlayerHealthView> view)
    : _model(std::move(model)), _view(view) {
    if (_view) _view->SetHealth(_model->CurrentHp(), _model->MaxHp());
    Listen(_model->OnHealthChanged, {this, &PlayerHealthPresenter::OnChanged});
}
void PlayerHealthPresenter::Dispose() { StopListening(); }
void PlayerHealthPresenter::OnChanged(int current, int max) {
    if (_view) _view->SetHealth(current, max);
    OnActionHealthChanged(current);
}

}  // namespace game::vellotap
