/*
 * Drops copies of a template at random points on a timer, and gives each a component that moves
 * it. StartSpawning begins the endless routine, and disabling the spawner ends it.
 */
#include "game/effects/designer/fakes/FakeNoteSpawner.h"

#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

constexpr float kFirstSpawn = 1.2f;

}  // namespace

void FakeNoteMovement::OnFrame() {
    // Down is taken in the object's own rotation, so a turned object moves at a slant.
    Owner().SetPosition(Owner().Position() +
                        Owner().Rotation() * engine::Vec3(0, -moveSpeed * engine::TheClock().delta, 0));
}

void FakeNoteSpawner::StartSpawning() {
    // A second call while spawning starts no second routine.
    if (!std::exchange(isSpawning, true)) Start(Spawn());
}

void FakeNoteSpawner::OnDisabled() {
    EndRoutines();
    isSpawning = false;
}

engine::Routine FakeNoteSpawner::Spawn() {
    // With an interval of 0.5, notes come at 1.2, 1.7 and 2.2 seconds.
    for (float wait = kFirstSpawn;; wait = spawnInterval) {
        co_await engine::Seconds(wait);
        SpawnFakeNote();
    }
}

void FakeNoteSpawner::SpawnFakeNote() {
    const auto point = positionPool.empty() ? nullptr : EffectChance().Pick(positionPool);
    if (!point || !noteTemplate) return;
    engine::Entity& note = engine::Copy(*noteTemplate);
    note.SetPosition(point->Position());
    note.SetLocalAngles(engine::Vec3(0));
    note.GetOrAdd<FakeNoteMovement>().moveSpeed = moveSpeed;
    // Activated last, when place and speed are set.
    note.SetActive(true);
}

}  // namespace game
