/*
 * Places the spawn points at the sides of the camera's view and launches fruit from them. The
 * points are computed on the first frame and again on each update call; GetSpawnPoint hands them
 * out, and Spawn copies the template for the note's type and sets it moving. Living fruit is
 * remembered so that Clear can remove it.
 */
#include "game/safemode/tamborel/field/SpawnerController.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/safemode/tamborel/field/CameraView.h"
#include "game/safemode/tamborel/field/FruitNote.h"

namespace game::tamborel {

void SpawnerController::OnFirstFrame() {
    if (!_camera) _camera = engine::Camera::Main();
    // This entry has no spawn points, but gives GetWorldCenterPoint a value to compute.
    if (_spawnerConfigs.empty()) _spawnerConfigs.emplace_back();
    UpdateAllSpawnersFromConfigs();
}

void SpawnerController::UpdateAllSpawnersFromConfigs() {
    for (std::size_t i = 0; i < _spawnerConfigs.size(); ++i) UpdateSpawnerFromConfig(i);
}

void SpawnerController::UpdateSpawnerFromConfig(std::size_t configIndex) {
    if (!_camera || configIndex >= _spawnerConfigs.size()) return;
    SpawnerConfig& config = _spawnerConfigs[configIndex];
    const CameraView view(*_camera);
    config.WorldCenterPoint = {view.middle.x, view.HeightAt(config.centerPointPercentFromBottom), Owner().Position().z};
    const engine::Vec3 offset = config.spawnPointOffset;
    // Only the first two points are placed, left and then right; further ones keep their Position.
    for (std::size_t i = 0; i < std::min<std::size_t>(2, config.SpawnerPoints.size()); ++i) {
        // In a view 20 wide, an offset.x of 1 puts the points 11 to either side of the centre,
        // just out of view.
        const float outwards = (view.width / 2 + offset.x) * (i == 0 ? -1.0f : 1.0f);
        config.SpawnerPoints[i].Position = config.WorldCenterPoint + engine::Vec3(outwards, offset.y, offset.z);
    }
}

engine::Vec3 SpawnerController::GetWorldCenterPoint(std::size_t configIndex) const {
    return configIndex < _spawnerConfigs.size() ? _spawnerConfigs[configIndex].WorldCenterPoint : engine::Vec3(0);
}

// Several points can share an id, and all are returned. They are copies, so a later update of the
// configs doesn't change them.
std::vector<SpawnPointConfig> SpawnerController::GetSpawnPoint(const std::string& id) const {
    std::vector<SpawnPointConfig> found;
    for (const SpawnerConfig& config : _spawnerConfigs) {
        for (const SpawnPointConfig& point : config.SpawnerPoints) {
            if (point.PositionID == id) found.push_back(point);
        }
    }
    return found;
}

FruitNote* SpawnerController::Spawn(const SpawnPointConfig& spawnPoint, engine::Vec3 targetPosition, float travelTime,
                                    const NoteDataRef& noteData) {
    if (!noteData) return nullptr;
    auto original = _fruitPrefabs.find(noteData->NoteType);
    // A type without a usable template falls back to the one for NoteType::Wait; if that is
    // lacking too, no fruit appears and the caller gets null.
    if (original == _fruitPrefabs.end() || !original->second) {
        engine::LogWarning("[SpawnerController] There is no fruit for " + engine::KeyToText(noteData->NoteType));
        original = _fruitPrefabs.find(NoteType::Wait);
        if (original == _fruitPrefabs.end() || !original->second) return nullptr;
    }
    engine::Entity& object = engine::Copy(original->second->Owner(), &Owner());
    // Must come before Move, which starts the jump from the current position.
    object.SetPosition(spawnPoint.Position);
    auto* fruit = object.Get<FruitNote>();
    fruit->Init(noteData);
    fruit->Move(targetPosition, travelTime, _spawnObjectJumpPower);
    // Fruit destroys itself when hit or out of view. Dropping its dead references at each spawn
    // keeps the list from growing through a song.
    std::erase_if(fruit_, [](const engine::Ref<FruitNote>& one) { return !one; });
    fruit_.emplace_back(*fruit);
    return fruit;
}

void SpawnerController::Clear() {
    // The list is emptied before the first fruit is destroyed.
    for (const engine::Ref<FruitNote>& fruit : std::exchange(fruit_, {})) {
        if (fruit) engine::Destroy(fruit->Owner());
    }
}

}  // namespace game::tamborel
