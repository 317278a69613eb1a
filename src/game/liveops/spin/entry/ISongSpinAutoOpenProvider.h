#pragma once

namespace game {

struct PopupRequest;

// Through which the result screens let the jukebox open by itself. There is none while the feature is off.
class ISongSpinAutoOpenProvider {
public:
    virtual ~ISongSpinAutoOpenProvider() = default;
    virtual bool CanAutoOpenPopup() const = 0;  // until the player has seen it on a result
    virtual void OpenPopup(int priority) = 0;
    virtual PopupRequest CreatePopupRequest(int priority) = 0;
};

}  // namespace game
