#pragma once
#include "engine/base/DateTime.h"

namespace game {

enum class SongSpinState : int {
    Locked = 0,    // too few songs were started
    Active = 1,    // it can be spun
    Cooldown = 2,  // it rests
};
DESCRIBED_ENUM(SongSpinState, Locked, Active, Cooldown)

// The saved record.
struct SongSpinModel {
    int SessionId = 0;                     // raised whenever it can be spun again
    std::optional<bool> IsAutoTriggered;   // whether the jukebox last opened by itself; empty until it has opened
    std::optional<bool> IsCalledFromHome;  // whether that was on home; empty likewise
    SongSpinState State = SongSpinState::Locked;
    engine::DateTime EndCooldownTime;  // game time; year 1: none
    DESCRIBED(SongSpinModel, SessionId, IsAutoTriggered, IsCalledFromHome, State, EndCooldownTime)
};

// Reads and writes the jukebox's file.
class SongSpinRepository {
public:
    static constexpr const char* DATA_KEY = "SongSpinData";
    std::shared_ptr<SongSpinModel> Load() const;  // null without a file that makes sense
    void Save(const std::shared_ptr<SongSpinModel>& data) const;
};

}  // namespace game
