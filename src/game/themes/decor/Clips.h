#pragma once
#include "engine/base/Prelude.h"

namespace engine {
class Animator;
}  // namespace engine

// An animator that is used like a single clip: switched off until it is played.
namespace game {

void PlayClip(const engine::Ref<engine::Animator>& clip);
void StopClip(const engine::Ref<engine::Animator>& clip);
bool IsClipPlaying(const engine::Ref<engine::Animator>& clip);

}  // namespace game
