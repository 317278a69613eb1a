#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Bursts when it is tapped, the better the nearer it is to the button. Its lists have an entry for each mood.
class FakeNote : public TappedComponent {
public:
    Objects appearStates, explosionPerfect, explosionGood, explosionMiss;
    engine::Ref<engine::Entity> button;
    float DistPerfect = 5, DistGood = 12;

    void OnNoteClick();
    // Lets it leave its parent, and destroys it after the seconds that are returned.
    static float RunBurst(const engine::Ref<engine::Entity>& burst);
    DESCRIBED(FakeNote, appearStates, explosionPerfect, explosionGood, explosionMiss, button, DistPerfect, DistGood)

protected:
    float DistanceToButton() const;

private:
    void OnFirstFrame() override;
    void OnTap() override { OnNoteClick(); }
};

// Bursts by itself at the button.
class FakeNoteAutoTrigger : public FakeNote {
public:
    FakeNoteAutoTrigger() { DistPerfect = 1; }
    DESCRIBED(FakeNoteAutoTrigger)

private:
    void OnFrame() override;
};

}  // namespace game
