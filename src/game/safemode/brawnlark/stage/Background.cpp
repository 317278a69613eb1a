/*
 * Hands named switches on to the theatre's animator; ScoreManager sets them by hype level.
 */
#include "game/safemode/brawnlark/stage/Background.h"

#include "engine/motion/animators/Animator.h"

namespace game::brawnlark {

void Background::SetAnimationBool(const std::string& parameter, bool value) { animator->SetBool(parameter, value); }

}  // namespace game::brawnlark
