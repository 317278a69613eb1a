/*
 * Pairs a set of sound clips, held by an asset, with a separate set of switches that say which of
 * them are heard. The two are matched by name alone, as StartBtnSound with EnableSfxStartBtn, so a
 * new sound needs an entry in both structs and in both DESCRIBED lists.
 */
#pragma once
#include "engine/scene/Asset.h"

namespace engine {
// Declared only, since this header just names the type inside engine::Ref.
class Clip;
}

namespace game {

// The sounds of the interface and of great moments.
struct SFXSoundClass {
    engine::Ref<engine::Clip> StartBtnSound;
    engine::Ref<engine::Clip> MoodChangeOccurSound;
    engine::Ref<engine::Clip> SongFinishSound;
    engine::Ref<engine::Clip> ReviveCountDownSound;
    engine::Ref<engine::Clip> EndlessCountDownSound;
    engine::Ref<engine::Clip> BottomTapSound;  // another tab
    engine::Ref<engine::Clip> ScreenTapSound;  // a button
    DESCRIBED(SFXSoundClass, StartBtnSound, MoodChangeOccurSound, SongFinishSound, ReviveCountDownSound,
              EndlessCountDownSound, BottomTapSound, ScreenTapSound)
};

class ActionPhraseSoundSO : public engine::Asset {
public:
    SFXSoundClass SFXSound;
    DESCRIBED(ActionPhraseSoundSO, SFXSound)
};

// Which of them are heard.
struct ActionPhaseSoundConfig {
    // Every switch starts as off, so a sound stays silent until a configuration turns it on.
    bool EnableSfxStartBtn = false;
    bool EnableSfxMoodChange = false;
    bool EnableSfxSongFinish = false;
    bool EnableSfxReviveCountDown = false;
    bool EnableSfxEndlessCountDown = false;
    bool EnableSfxBottomTap = false;
    bool EnableSfxScreenTap = false;
    DESCRIBED(ActionPhaseSoundConfig, EnableSfxStartBtn, EnableSfxMoodChange, EnableSfxSongFinish,
              EnableSfxReviveCountDown, EnableSfxEndlessCountDown, EnableSfxBottomTap, EnableSfxScreenTap)
};

}  // namespace game
