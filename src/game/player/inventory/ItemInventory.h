#pragma once
#include "engine/base/types/Type.h"

namespace game {

// The boosts a player owns: some for one play each, some for a time.
struct ItemInventory {
    int boostShield = 0;
    int boostCheckpoint = 0;
    int boostMultiplier = 0;
    float infShield = 0;  // seconds for which the shield still lasts
    float infCheckpoint = 0;
    float infMultiplier = 0;

    bool IsEmpty() const { return !boostShield && !boostCheckpoint && !boostMultiplier; }
    void UseBoostShield() { UseOne(boostShield); }
    void UseBoostCheckpoint() { UseOne(boostCheckpoint); }
    void UseBoostMultiplier() { UseOne(boostMultiplier); }
    void ReduceBuffDuration();  // takes this frame's time from them; they run down while a song plays
    void Unread(bool) {}        // what is worked out is written, never read
    DESCRIBED(ItemInventory, boostShield, boostCheckpoint, boostMultiplier, infShield, infCheckpoint, infMultiplier,
              (IsEmpty, Sets(&ItemInventory::Unread), "IsEmpty", Mark::WriteOnly))

private:
    static void UseOne(int& count) { count -= count > 0; }
};

}  // namespace game
