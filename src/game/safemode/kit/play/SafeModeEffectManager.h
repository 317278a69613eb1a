#pragma once
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/play/SafeModeEffect.h"
#include "game/safemode/kit/play/SafeModeHitData.h"

namespace game::safemode {

// Base of a small game's hit effects: shows one from the pool for each note that was hit.
class SafeModeEffectManager : public engine::Component {
public:
    std::map<MerrowinNoteType, engine::Ref<SafeModeEffect>> hitEffectPrefab;
    std::map<SafeModeHitResult, engine::Ref<SafeModeEffect>> hitResultEffectPrefab;

    virtual void ShowHitEffect(const SafeModeHitData& hitData);
    virtual void ShowHitResultEffect(const SafeModeHitData& /*hitData*/) {}
    DESCRIBED(SafeModeEffectManager, hitEffectPrefab, hitResultEffectPrefab)

protected:
    void OnCreated() override;

private:
    void OnNoteHit(const EventData& data);
};

}  // namespace game::safemode
