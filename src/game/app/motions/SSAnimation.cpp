/*
 * Picks the move name for each way of coming and going, and plays the show move itself when there
 * is no scene manager.
 */
#include "game/app/motions/SSAnimation.h"

#include "game/app/stack/SSSceneManager.h"

namespace game {

std::string SSAnimation::MoveFor(AnimType type) const {
    switch (type) {
        case AnimType::SHOW: return m_ShowClip;
        case AnimType::HIDE: return m_HideClip;
        case AnimType::SHOW_BACK: return m_ShowBackClip;
        case AnimType::HIDE_BACK: return m_HideBackClip;
        default: return "";
    }
}
void SSAnimation::OnFirstFrame() {
    if (!SSSceneManager::Instance()) PlayShow();
}

}  // namespace game
