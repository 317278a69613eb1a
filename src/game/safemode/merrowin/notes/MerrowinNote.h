#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/play/SafeModeHitData.h"

namespace game::safemode {
class SafeModeGameplayCore;
}

namespace game::merrowin {

// A note on its way. The first action within its window settles it: the right one hits, the other one only spoils it.
class MerrowinNote : public Listener {
public:
    bool IsHit = false;
    float perfectWindow = 0.1f;
    float goodWindow = 0.15f;  // seconds to either side

    virtual void HandleHit(const safemode::EventData& args);
    virtual void OnMiss() {}
    virtual void Initialize(const safemode::MerrowinNoteData& data);
    const safemode::MerrowinNoteData& NoteData() const { return noteData; }
    DESCRIBED(MerrowinNote, perfectWindow, goodWindow, _hideTimeAfterMiss)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void OnPlayerAction(const safemode::EventData& args);
    void Tell(safemode::SafeModeHitResult result) const;
    void ReturnToPool();

    engine::Ref<safemode::SafeModeGameplayCore> _gameplayCore;
    safemode::MerrowinNoteData noteData;
    float _hideTimeAfterMiss = 2;
    float _appearTime = 0, _currentTime = 0;
    bool _isDisappeared = false;
};

}  // namespace game::merrowin
