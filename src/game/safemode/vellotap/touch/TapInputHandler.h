#pragma once
#include "game/kit/signals/Listening.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/safemode/vellotap/touch/TapInputPresenter.h"
#include "game/safemode/vellotap/touch/TapInputView.h"

namespace game::vellotap {

// Reads the fingers of a play. Keys are fingers, too: D and F on the left hoop, J and K on the right one.
class TapInputHandler final : public MonoSingleton<TapInputHandler>, protected Listening {
public:
    engine::Ref<TapInputView> inputView;
    TapInputPresenter& Presenter() { return *presenter; }
    void SetTapState(TapState state) { presenter->CurrentTapState = state; }
    DESCRIBED(TapInputHandler, inputView)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    engine::Vec2 HoopOnScreen(NoteLane lane) const;
    std::unique_ptr<TapInputPresenter> presenter;
};

}  // namespace game::vellotap
