#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class Label;
}

namespace game::safemode {

class SafeModeGameplayCore;

// Counts hits in a row, and each hit by its result. The combo is seen from the third on.
class SafeModeComboManager : public engine::Component {
public:
    int CurrentCombo = 0, MaxCombo = 0;
    engine::Ref<engine::Label> comboText;
    engine::Ref<engine::Entity> comboPanel, comboAnimation;  // the latter pops with each hit
    std::string prefix;                                      // written before the number

    void AddCombo();
    void ShowAnimation();
    void OnNoteHit(const EventData& data);
    DESCRIBED(SafeModeComboManager, comboText, comboPanel, comboAnimation, prefix)

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    engine::Ref<SafeModeGameplayCore> gameplayCore;
};

}  // namespace game::safemode
