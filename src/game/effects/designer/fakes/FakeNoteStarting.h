#pragma once
#include "game/effects/designer/Tools.h"
#include "game/tiles/start/TileStart.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

namespace game {

// A start tile that names the song, and bursts before the play begins.
class FakeNoteStarting : public TileStart {
public:
    Objects appearStates, explosionPerfect;
    engine::Ref<engine::Label> _songName, _authorName;
    engine::Ref<engine::Animator> _animator;

    void OnPointerClick(const engine::PointerEvent& event) override;
    void PlayAfterClickFX() override {}
    void Hide() override {}
    DESCRIBED(FakeNoteStarting, appearStates, explosionPerfect, _songName, _authorName, _animator)

private:
    void OnEnabled() override {}
    void OnFirstFrame() override;
    engine::Routine FadeAndStart(engine::PointerEvent event, float burstSeconds);
    bool tapped_ = false;
};

}  // namespace game
