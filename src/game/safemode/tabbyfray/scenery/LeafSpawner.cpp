#include "game/safemode/tabbyfray/scenery/LeafSpawner.h"

#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

using enum E_EventType;

void LeafSpawner::OnFirstFrame() {
    EventCenter::Instance().AddEventListener<bool>(E_Rhythm_StartorEnd, {this, &LeafSpawner::OnRhythmSystem});
}
void LeafSpawner::OnDisabled() {
    EventCenter::Instance().RemoveEventListener<bool>(E_Rhythm_StartorEnd, {this, &LeafSpawner::OnRhythmSystem});
}
void LeafSpawner::StartSpawning() {
    _isSpawning = true;
    _spawnTimer = 0;
}
void LeafSpawner::OnRhythmSystem(bool start) {
    if (start) StartSpawning();
    else StopSpawning();
}
void LeafSpawner::OnFrame() {
    if (!_isSpawning || !engine::Camera::Main() || (_spawnTimer += engine::TheClock().delta) < spawnInterval) return;
    _spawnTimer = 0;
    SpawnLeaves();
}
void LeafSpawner::SpawnLeaves() {
    if (leafPrefabs.empty()) return;
    for (int left = engine::TheRandom().Int(minSpawnCount, maxSpawnCount + 1); left > 0; --left) {
        if (const auto& leaf = engine::TheRandom().Pick(leafPrefabs)) {
            engine::TheWorld().Copy(*leaf, nullptr,
                                    [this](engine::Entity& made) { made.SetPosition(GetRandomSpawnPosition()); });
        }
    }
}
engine::Vec3 LeafSpawner::GetRandomSpawnPosition() const {
    const float half = horizontalSpawnRange / 2;
    const engine::Vec3 above(engine::TheRandom().Float(0.5f - half, 0.5f + half), 1.1f, 0);
    const engine::Vec3 place = engine::Camera::Main()->ViewportToWorld(above);
    return {place.x, place.y + 2, 0};
}

}  // namespace game::tabbyfray
