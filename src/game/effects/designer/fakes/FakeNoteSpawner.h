#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Moves its object down.
class FakeNoteMovement : public engine::Component {
public:
    float moveSpeed = 2;
    DESCRIBED(FakeNoteMovement, moveSpeed)

private:
    void OnFrame() override;
};

// Drops copies of a note from places that it chooses by chance.
class FakeNoteSpawner : public engine::Component {
public:
    engine::Ref<engine::Entity> noteTemplate;
    Objects positionPool;
    float spawnInterval = 0.5f, moveSpeed = 2;

    void StartSpawning();
    void SpawnFakeNote();
    DESCRIBED(FakeNoteSpawner, noteTemplate, positionPool, spawnInterval, moveSpeed, StartSpawning, SpawnFakeNote)

private:
    void OnDisabled() override;
    engine::Routine Spawn();
    bool isSpawning = false;
};

}  // namespace game
