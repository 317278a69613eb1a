#pragma once
#include "game/safemode/selector/SafeModeGameSelectItem.h"

namespace game::safemode {

// The way from home into a small game: a button that any scene may hold. It may also only call back.
class SafeModeGameCard final : public engine::Component {
public:
    SafeModeGameCardData _data;
    engine::Ref<engine::Button> _button;
    bool isLoadSceneRemote = true;
    engine::Event<> OnSafeModeGameCardClick;

    SafeModeSpamBypassType BypassType() const { return _data.BypassType; }
    void LoadScene() const;
    DESCRIBED(SafeModeGameCard, _data, _button, isLoadSceneRemote, OnSafeModeGameCardClick)

private:
    void OnCreated() override;
    void OnClick() const;
};

}  // namespace game::safemode
