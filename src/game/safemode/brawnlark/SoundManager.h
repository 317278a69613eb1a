#pragma once
#include "game/safemode/brawnlark/PlayerInputType.h"
#include "game/safemode/brawnlark/Singleton.h"

namespace engine {
class AudioSource;
}

namespace game::brawnlark {

// Her tweets and his grunts: the pitch tells the button.
class SoundManager final : public Singleton<SoundManager> {
public:
    engine::Ref<engine::AudioSource> tweetSource, gruntSource;
    static void PlayTweet(PlayerInputType keycode);
    static void PlayGrunt(PlayerInputType keycode);
    DESCRIBED(SoundManager, tweetSource, gruntSource)
};

}  // namespace game::brawnlark
