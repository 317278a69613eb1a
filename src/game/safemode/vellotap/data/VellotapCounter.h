#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/kit/utilities/Guid.h"

namespace game::vellotap {

enum class SongPlayType : std::uint8_t { tutorial, replay, home, recommended_result };
enum class Reward : std::uint8_t { none, revive, song_unlock };
enum class AdContext : std::uint8_t { None, Revive, Unlock, Full, OpenApp };

// Counters of this run.
struct VellotapCounter : SingletonOf<VellotapCounter> {
    bool isFirebaseInitialized = false;
    int tile_hit = 0;                                      // judged notes of this play
    SongPlayType song_play_type = SongPlayType::tutorial;  // how the song was started
    std::string song_session_id = NewGuid();               // drawn anew whenever a screen starts a song
    Reward reward = Reward::none;
    AdContext currentAdContext = AdContext::None;
    float timePlayed = 0;  // the clock of the song, in seconds
};

}  // namespace game::vellotap
