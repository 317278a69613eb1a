#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace engine {
class Sprite;
}

namespace game::vellotap {

enum class NoteResult : std::uint8_t { Perfect, Good, Great, Miss, ResetCombo };  // Great is better than Good
enum class TapState : std::uint8_t { None, Left, Right, Center };
DESCRIBED_ENUM(NoteResult, Perfect, Good, Great, Miss, ResetCombo)
DESCRIBED_ENUM(TapState, None, Left, Right, Center)

// What the figure is asked to do.
enum class CharacterState2 : std::uint8_t {
    None,
    double_note2,
    hit,
    idle,
    idle2,
    long_note,
    lose,
    rapid_note,
    rapid_note_R,
    short_note_2_L,
    short_note_2_R,
    short_note_3_L,
    short_note_3_R,
    short_note_L,
    short_note_R,
    win
};

struct CharacterRequest {
    CharacterState2 state = CharacterState2::None;
    bool loop = false;
    float delay = 0;  // seconds until it goes back
    bool force = false;
    engine::Vec3 target{0};  // the origin: its own place
    bool moves = false;
    float timeScale = 1;
};

// How the notes, the fingers, the popups and the lesson reach the play.
struct GameEvents : SingletonOf<GameEvents> {
    engine::Event<const CharacterRequest&> OnStateChanged;
    engine::Event<TapState> OnChangeTapState;
    engine::Event<NoteResult, int, engine::Vec3, const NoteRef&, engine::Ref<engine::Sprite>> OnNoteHit;
    engine::Event<> OnTapToPlay;  // the player is ready after a revive
    engine::Event<> OnLoseGame;
    engine::Event<> OnRevive;
    engine::Event<bool> OnRemoteConfigLoadEnd;
    engine::Event<> OnHidePopup;
    engine::Event<> ReloadConnectInternet;
};

}  // namespace game::vellotap
