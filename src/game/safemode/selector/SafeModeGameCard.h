#pragma once
#include "game/safemode/selector/SafeModeGameSelectItem.h"

namespace game::safemode {

// The way from home into a small game: a button that any scene may hold. It may also only call back. A game that has to
// be downloaded opens only to a player who still waits for it.
class SafeModeGameCard final : public engine::Component {
public:
    SafeModeGameCardData _data;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Entity> _waitingSign;
    bool isLoadSceneRemote = true;
    engine::Event<> OnSafeModeGameCardClick;

    SafeModeSpamBypassType BypassType() const { return _data.BypassType; }
    void LoadScene();
    DESCRIBED(SafeModeGameCard, _data, _button, _waitingSign, isLoadSceneRemote, OnSafeModeGameCardClick)

private:
    void OnCreated() override;
    void OnClick();
    engine::Task<> Open();
    bool IsPlayerHere() const;
};

}  // namespace game::safemode
