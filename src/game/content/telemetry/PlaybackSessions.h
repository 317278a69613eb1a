#pragma once
// The content client's reports on how its songs are heard. The game's own are in sdk/playback.
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace game::zrm {

// The player that a session follows.
struct FollowedPlayer {
    std::function<bool()> isPlaying;
    std::function<float()> time;  // seconds
    static FollowedPlayer Of(engine::Ref<engine::AudioSource> source);
};

// One hearing of a song.
class Session {
public:
    Session(std::string zrmId, std::string contentUrl, FollowedPlayer player, float startTime);

    void StartSession(const std::string& startType);
    void EndSession(const std::string& reason) const { Send("end", "end_reason", reason); }
    void PauseSession(const std::string& reason) const { Send("pause", "pause_reason", reason); }
    void ResumeSession(const std::string& reason) const { Send("resume", "resume_reason", reason); }
    void Thredshold_Hit(int milliseconds) const { Send("threshold_hit", "threshold_level", milliseconds); }

    bool IsPlaying() const { return player_.isPlaying(); }
    float UpdatePlaybackPosition();  // the furthest seen: seeking back does not lower it

    const std::string Guid, ZrmId, ContentUrl;
    const float StartTime;
    std::size_t ThresholdIndex = 0;

private:
    void Send(const std::string& event, const char* key, engine::Argument value) const;
    FollowedPlayer player_;
    float position_ = 0;
};

// Follows the latest session, and reports when it has been heard for 15, 30 and 50 seconds. Unused in the game.
class SessionManager : public engine::Component {
public:
    std::vector<int> thresholds{15, 30, 50};

    // The caller starts it.
    std::shared_ptr<Session> NewSession(std::string zrmId, std::string contentUrl, FollowedPlayer player,
                                        float startTime);

    DESCRIBED(SessionManager, thresholds)

private:
    void OnFrame() override;
    std::shared_ptr<Session> session_;
    float lastCounted_ = 0;
};

}  // namespace game::zrm
