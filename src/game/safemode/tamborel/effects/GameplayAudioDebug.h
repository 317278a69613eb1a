#pragma once
#include "engine/scene/Component.h"

namespace game::tamborel {

// Holds how well music and clock agree, for developers who inspect the running scene.
class GameplayAudioDebug final : public engine::Component {
public:
    float _elapsedTime = 0, _bgmTime = 0, _offSet = 0;  // seconds
    void DisplayTiming(float elapsedTime, float bgmTime, float bgmPlayDelay) {
        _elapsedTime = elapsedTime;
        _bgmTime = bgmTime;
        _offSet = std::abs(bgmTime + bgmPlayDelay - elapsedTime);
    }
    DESCRIBED(GameplayAudioDebug, _elapsedTime, _bgmTime, _offSet)
};

}  // namespace game::tamborel
