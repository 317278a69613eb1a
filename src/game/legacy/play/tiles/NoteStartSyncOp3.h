#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// The tile that starts the older play, in the look of its theme.
class NoteStartSyncOp3 : public Listener {
public:
    engine::Ref<engine::SpriteRenderer> tileStyles;
    engine::Ref<engine::Sprite> usual;  // of themes without tiles of their own

    void Press();
    void ResetForNewGame();
    DESCRIBED(NoteStartSyncOp3, tileStyles, usual)

private:
    void OnEnabled() override;
    void RedeshUI(const Message&);
};

}  // namespace game
