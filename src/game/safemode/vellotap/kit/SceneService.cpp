/*
 * Keeps the owner alive across scenes only when it has no parent; an object below another one just
 * causes a warning in the log.
 */
#include "game/safemode/vellotap/kit/SceneService.h"

#include "engine/base/Log.h"

namespace game::vellotap {

void SceneService::SetKeepAcrossScenes() {
    if (isRootObject()) return GetWorld().MakePersistent(Owner());
    engine::LogWarning("an object that is not a root object cannot be kept across scene loads\nname => " +
                       Owner().name + " ~ type => " + std::string(GetType().fullName));
}

}  // namespace game::vellotap
