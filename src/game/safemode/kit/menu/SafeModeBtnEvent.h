#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventID.h"

namespace game::safemode {

// Lets the button beside it raise an event of the bus.
class SafeModeBtnEvent final : public engine::Component {
public:
    SafeModeEventID _eventID = SafeModeEventID::LoadSongListComplete;
    void OnClick() const;
    DESCRIBED(SafeModeBtnEvent, _eventID, OnClick)

private:
    void OnCreated() override;
};

}  // namespace game::safemode
