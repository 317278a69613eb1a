#pragma once
#include "game/safemode/merrowin/notes/MerrowinNote.h"

namespace engine {
class SpriteRenderer;
}

namespace game::merrowin {

// A note that is one sprite; it pales when it was missed.
class MerrowinSingleNote final : public MerrowinNote {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    void OnMiss() override;
    void Initialize(const safemode::MerrowinNoteData& data) override;
    DESCRIBED(MerrowinSingleNote, _spriteRenderer)

private:
    void OnDestroyed() override;
};

}  // namespace game::merrowin
