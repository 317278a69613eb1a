#pragma once
#include "game/legacy/play/tiles/NoteBase.h"

namespace game {

enum class BonusType : int { Diamond = 0, Life = 1 };

// A box on the other side of a tile, which it follows. Who taps it has it.
class NoteBonus : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> sprite, body;
    BonusType bonusType = BonusType::Diamond;  // what is in it

    void Follow(NoteBase& note) { noteFollow_ = note; }
    void Press();
    DESCRIBED(NoteBonus, sprite, body)

private:
    void OnFrame() override;
    void FinishBox();
    engine::Ref<NoteBase> noteFollow_;
    bool isFinish_ = false;
};

}  // namespace game
