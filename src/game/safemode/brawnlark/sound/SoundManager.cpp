/*
 * Plays the tweet and the grunt, each from a single clip source whose pitch tells the buttons
 * apart.
 */
#include "game/safemode/brawnlark/sound/SoundManager.h"

#include "engine/sound/AudioSource.h"

namespace game::brawnlark {
namespace {

float PitchOf(PlayerInputType keycode) {
    switch (keycode) {
        case PlayerInputType::Space: return 1;
        case PlayerInputType::LeftArrow: return 0.8f;
        case PlayerInputType::RightArrow: return 1.2f;
    }
    // Reached only by a value outside the enum.
    return 0;
}
void Play(engine::AudioSource& source, PlayerInputType keycode) {
    // The three buttons share the source, so the pitch is set anew before each play.
    source.SetPitch(PitchOf(keycode));
    source.Play();
}

}  // namespace

void SoundManager::PlayTweet(PlayerInputType keycode) {
    if (Instance()) Play(*Instance()->tweetSource, keycode);
}
void SoundManager::PlayGrunt(PlayerInputType keycode) {
    if (Instance()) Play(*Instance()->gruntSource, keycode);
}

}  // namespace game::brawnlark
