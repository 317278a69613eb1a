#include "game/tiles/older/NoteSimple.h"

#include "engine/scene/Entity.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"

namespace game {

int NoteSimple::GetModePerfect(engine::Vec3 vecPerfect, engine::Vec3 pressLocation) const {
    const GameConfigModel& config = ConfigManager::Instance().GameConfigs();
    if (std::abs(vecPerfect.y - pressLocation.y) >= config.DISTANCE_WITH_NOTE) return kBad;
    const float distance = std::abs(vecPerfect.y - (Owner().LocalPosition().y + centerNotePos));
    return distance < config.DISTANCE_PERFECT ? kPerfect : distance < config.DISTANCE_GOOD ? kGood : kBad;
}

}  // namespace game
