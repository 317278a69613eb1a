#pragma once
#include "game/safemode/brawnlark/Singleton.h"
#include "game/safemode/brawnlark/play/PlayerInputType.h"

namespace engine {
class AudioSource;
}

namespace game::brawnlark {

// The sounds of moves: the partner's tweet and the player's grunt, with a pitch for each button.
class SoundManager final : public Singleton<SoundManager> {
public:
    engine::Ref<engine::AudioSource> tweetSource, gruntSource;
    static void PlayTweet(PlayerInputType keycode);
    static void PlayGrunt(PlayerInputType keycode);
    DESCRIBED(SoundManager, tweetSource, gruntSource)
};

}  // namespace game::brawnlark
