/*
 * Plain settings records for the judging features, with the values that hold while remote
 * configuration says nothing. It includes nothing itself, so DESCRIBED has to be defined before it
 * is included.
 */
#pragma once
// What helps the player to hit the perfect line, and what a hit scores.

namespace game {

// The keys differ from the members in letter case alone. The extension has both a switch and a
// width of 0, so it takes two values to widen a hit.
struct PerfectLineGuidelineConfig {
    bool EnablePerfectJudgmentExtension = false;
    float PerfectJudgmentExtend = 0;  // how much wider a perfect hit may be
    bool EnableGhostZone = false;
    bool EnablePerfectLineSnapping = false;
    float MisSyncedNoteRemoveAggressiveness = 0;
    bool EnableMiddleLineOnShortNotes = false;
    DESCRIBED(PerfectLineGuidelineConfig, (EnablePerfectJudgmentExtension, "enablePerfectJudgmentExtension"),
              (PerfectJudgmentExtend, "perfectJudgmentExtend"), (EnableGhostZone, "enableGhostZone"),
              (EnablePerfectLineSnapping, "enablePerfectLineSnapping"),
              (MisSyncedNoteRemoveAggressiveness, "misSyncedNoteRemoveAggressiveness"),
              (EnableMiddleLineOnShortNotes, "enableMiddleLineOnShortNotes"))
};

enum class PerfectZoneType : int { Button = 0, Area = 1 };
DESCRIBED_ENUM(PerfectZoneType, Button, Area)

struct ButtonConfig {
    float Opacity = 0.6f;
    DESCRIBED(ButtonConfig, (Opacity, "opacity"))
};
struct PerfectZoneConfig {
    // The enumerator Button and the member Button below do not clash, because the enum is scoped.
    PerfectZoneType Type = PerfectZoneType::Button;
    ButtonConfig Button;
    DESCRIBED(PerfectZoneConfig, (Type, "type"), Button)
};

struct ScoreMultiplierConfig {
    float Multiplier = 10;
    DESCRIBED(ScoreMultiplierConfig, (Multiplier, "multiplier"))
};

}  // namespace game
