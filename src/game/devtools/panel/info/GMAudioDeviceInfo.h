#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

struct AudioDeviceInfo;

// What the player listens with, and what was plugged in and out while the page was open.
class GMAudioDeviceInfo : public Listener {
public:
    engine::Ref<engine::Label> brandName, model, type, rawType, logs;
    DESCRIBED(GMAudioDeviceInfo, brandName, model, type, rawType, logs)

private:
    void OnEnabled() override;
    void OnAdded(const AudioDeviceInfo& device) { Note("-Device Added: ", device); }
    void OnRemoved(const AudioDeviceInfo& device) { Note("-Device Removed: ", device); }
    void Note(const char* what, const AudioDeviceInfo& device) const;
    void Refresh() const;
};

}  // namespace game
