#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class ChapterIntroSequence;

// Starts a scene in which something is tried out: a story, the walk in, and the command bar. Unused in the game.
class TestMain final : public engine::Component {
public:
    engine::Ref<engine::Entity> moveTarget;
    engine::Ref<ChapterIntroSequence> chapterIntro;
    void StartRhythm();
    DESCRIBED(TestMain, moveTarget, chapterIntro, StartRhythm)

private:
    void OnFirstFrame() override;
    void WalkIn();
};

}  // namespace game::tabbyfray
