#include "game/songlists/card/SongCardButtons.h"

#include "engine/ui/widgets/Button.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

void SongCardButton::OnCreated() {
    const auto forward = [this](Button* button, const Delegate<void()>& callback) {
        if (!button) return;
        button->clicked += {*this, [&callback] {
                                if (callback) callback();
                            }};
    };
    forward(_lockedButton.Get(), OnLockedButtonClick);
    forward(_unlockedButton.Get(), OnUnlockedButtonClick);
}

void SongCardButton::Init(SongCardUGUI& songCard) { _songCard = songCard; }

int SongCardButton::State() const { return _visualState ? _visualState->State() : -1; }

void SongCardButton::SetSate(int state, const Any& stateData) {
    if (_visualState) _visualState->SetState(state);
    SetUpStateData(state, stateData);
}

}  // namespace game
