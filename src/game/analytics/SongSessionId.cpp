#include "game/analytics/SongSessionId.h"

#include "game/player/GlobalService.h"
#include "game/sdk/playback/Session.h"

namespace game {

engine::Any SongSessionId() {
    const auto& session = GlobalService::Instance().CurrentSessionSongPlay();
    return session ? engine::Any(session->GUID) : nullptr;
}

}  // namespace game
