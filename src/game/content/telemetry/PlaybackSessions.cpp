#include "game/content/telemetry/PlaybackSessions.h"

#include "engine/sound/AudioSource.h"
#include "game/content/ZrmSDK.h"
#include "game/content/client/GameService.h"
#include "game/kit/utilities/Guid.h"

namespace game::zrm {

FollowedPlayer FollowedPlayer::Of(engine::Ref<engine::AudioSource> source) {
    return {[source] { return source && source->Playing(); }, [source] { return static_cast<float>(source->Time()); }};
}

Session::Session(std::string zrmId, std::string contentUrl, FollowedPlayer player, float startTime)
    : Guid(NewGuid()),
      ZrmId(std::move(zrmId)),
      ContentUrl(std::move(contentUrl)),
      StartTime(startTime),
      player_(std::move(player)) {}

void Session::StartSession(const std::string& startType) {
    UpdatePlaybackPosition();
    Send("start", "start_type", startType);
}

float Session::UpdatePlaybackPosition() {
    if (IsPlaying()) position_ = std::max(position_, player_.time());
    return position_;
}

void Session::Send(const std::string& event, const char* key, engine::Argument value) const {
    ZrmSDK::Instance().GameService().log.Log("content_playback_session_" + event,
                                             {{"playback_session_GUID", Guid},
                                              {"zrm_song_id", ZrmId},
                                              {"content_URL", ContentUrl},
                                              {"playback_position", static_cast<int>(position_ * 1000)},
                                              {"playback_start_offset", static_cast<int>(StartTime * 1000)},
                                              {key, std::move(value)}});
}

std::shared_ptr<Session> SessionManager::NewSession(std::string zrmId, std::string contentUrl, FollowedPlayer player,
                                                    float startTime) {
    lastCounted_ = 0;
    return session_ = std::make_shared<Session>(std::move(zrmId), std::move(contentUrl), std::move(player), startTime);
}

// One threshold a second at most.
void SessionManager::OnFrame() {
    if (!session_ || !session_->IsPlaying()) return;
    const float position = session_->UpdatePlaybackPosition();
    if (position - lastCounted_ < 1) return;
    lastCounted_ = position;
    std::size_t& next = session_->ThresholdIndex;
    if (next >= thresholds.size() || static_cast<int>(position - session_->StartTime) < thresholds[next]) return;
    session_->Thredshold_Hit(thresholds[next++] * 1000);
}

}  // namespace game::zrm
