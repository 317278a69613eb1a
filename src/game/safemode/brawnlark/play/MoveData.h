#pragma once
#include "engine/scene/Asset.h"
#include "game/safemode/brawnlark/play/PlayerInputType.h"

namespace game::brawnlark {

class Note;

// One kind of move: its button, its animation and its timing in beats.
class MoveData final : public engine::Asset {
public:
    PlayerInputType KeyCode = PlayerInputType::Space;  // the button that answers it
    std::string AnimationKey;
    float AnimationDuration = 1;  // beats
    float NoteDuration = 4;       // beats until the answer is due
    engine::Ref<Note> NotePrefab;
    DESCRIBED(MoveData, KeyCode, AnimationKey, AnimationDuration, NoteDuration, NotePrefab)
};

}  // namespace game::brawnlark
