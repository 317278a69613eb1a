#pragma once

namespace game::safemode {
class SafeModeGameplayCore;
}

namespace game::merrowin {

class MerrowinGameManager;

// Carries all notes to the left: each is at its perfect point when the song has reached it.
class MerrowinNoteParent final : public engine::Component {
public:
    float smoothTime = 0.05f;
    DESCRIBED(MerrowinNoteParent, smoothTime)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    engine::Ref<safemode::SafeModeGameplayCore> coreInstance;
    engine::Ref<MerrowinGameManager> gameManager;
    float perfectPostionX = 0, startPositionX = 0, speed = 0, delayTime = 0;
    engine::Vec3 currentPosition{0}, targetPosition{0}, velocity{0};
};

}  // namespace game::merrowin
