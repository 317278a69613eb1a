#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// The one place through which the game makes the phone vibrate. A desktop has nothing to feel, so each pulse is a line
// in the journal.
class HapticFeedbackController : public SingletonOf<HapticFeedbackController> {
public:
    HapticTypeConfig HapticConfig = HapticTypeConfig::None;  // of tile hits, for players in the A/B test

    bool IsActiveHapticTile();                               // asked once a run
    HapticTypeConfig TypeForTile(HapticTypeConfig usual);    // the test's, else the usual one
    void TileHaptic();                                       // of the player's setting, where no test says otherwise
    void Haptic(HapticTypeConfig type) const;                // None plays nothing
    void Transient(float intensity, float sharpness) const;  // one short pulse
    void Continuous(float intensity, float sharpness, float seconds) const;
    void PlayHaptic() const { Haptic(HapticTypeConfig::MediumImpact); }
    // The same type if the phone knows it; an error in the log for a number that has no name.
    static std::optional<HapticTypeConfig> GetLibraryHapticType(HapticTypeConfig config);

private:
    std::optional<int> _activeHapticOption;
};

}  // namespace game
