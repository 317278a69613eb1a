#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Lets paper petals fall over the street while the command loop runs.
class LeafSpawner final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> leafPrefabs;
    int minSpawnCount = 1, maxSpawnCount = 3;
    float spawnInterval = 1.5f;
    float horizontalSpawnRange = 0.8f;  // a part of the view
    void StartSpawning();
    void StopSpawning() { _isSpawning = false; }
    void OnRhythmSystem(bool start);
    void SpawnLeaves();
    engine::Vec3 GetRandomSpawnPosition() const;
    DESCRIBED(LeafSpawner, leafPrefabs, minSpawnCount, maxSpawnCount, spawnInterval, horizontalSpawnRange)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    float _spawnTimer = 0;
    bool _isSpawning = false;
};

}  // namespace game::tabbyfray
