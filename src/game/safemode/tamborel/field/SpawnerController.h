#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/safemode/tamborel/chart/FruitNoteData.h"

namespace engine {
class Camera;
}

namespace game::tamborel {

class FruitNote;

// Where fruit comes from, and the lane it goes to.
struct SpawnPointConfig {
    int LaneID = 0;
    std::string PositionID;  // "A", "B" or "C"
    engine::Vec3 Position{0};
    DESCRIBED(SpawnPointConfig, LaneID, PositionID, Position)
};

// A pair of springs at both edges of the screen.
struct SpawnerConfig {
    float centerPointPercentFromBottom = 50;
    engine::Vec3 spawnPointOffset{0};  // outwards, upwards
    std::vector<SpawnPointConfig> SpawnerPoints;
    engine::Vec3 WorldCenterPoint{0};
    DESCRIBED(SpawnerConfig, centerPointPercentFromBottom, spawnPointOffset, SpawnerPoints)
};

class SpawnerController final : public engine::Component {
public:
    engine::Ref<engine::Camera> _camera;  // the main camera when none is set
    std::map<NoteType, engine::Ref<FruitNote>> _fruitPrefabs;
    std::vector<SpawnerConfig> _spawnerConfigs;
    float _spawnObjectJumpPower = 1000;

    std::vector<SpawnPointConfig> GetSpawnPoint(const std::string& id) const;
    FruitNote* Spawn(const SpawnPointConfig& spawnPoint, engine::Vec3 targetPosition, float travelTime,
                     const NoteDataRef& noteData);
    void Clear();  // all fruit that is still there
    engine::Vec3 GetWorldCenterPoint(std::size_t configIndex) const;
    void UpdateSpawnerFromConfig(std::size_t configIndex);
    void UpdateAllSpawnersFromConfigs();
    DESCRIBED(SpawnerController, _camera, _fruitPrefabs, _spawnerConfigs, _spawnObjectJumpPower)

private:
    void OnFirstFrame() override;
    std::vector<engine::Ref<FruitNote>> fruit_;
};

}  // namespace game::tamborel
