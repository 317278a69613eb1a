#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}  // namespace engine

namespace game {

class AudioReact;

// Reads one band of the song's spectrum every few frames and feeds it to the reacting particles. The song player can be
// analysed whichever way it sounds, so no silent copy of the song has to be decoded and kept in step with it.
class VisualEffectGamePlay : public engine::Component {
public:
    int frame2Visual = 5, powerFFT = 700;
    std::vector<engine::Ref<AudioReact>> auReacts;  // none: all that exist

    static float PowerOf(const engine::AudioSource& song, int powerFFT);
    DESCRIBED(VisualEffectGamePlay, frame2Visual, powerFFT, auReacts)

private:
    void OnEnabled() override;
    void OnFrame() override;
    int currFrame = 0;
};

}  // namespace game
